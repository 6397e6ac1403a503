using System.Numerics;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>Lets a pet lie down when its owner stays in one place for a while: beside a fire, if there is one.</summary>
internal sealed class PetNap(Animator animator)
{
    /// <summary>Seconds until the owner counts as staying, and distance from him in which a fire is searched for, in metres.</summary>
    private const float StaySeconds = 9, FireDistance = 5;

    private readonly List<Collider> around = [];
    private float waited;

    /// <summary>Position of the fire beside which the pet wants to lie, or null.</summary>
    public Vector3? Fire { get; private set; }

    public void Wait(Vector3 owner, float seconds)
    {
        var before = waited;
        waited += seconds;
        if (before > StaySeconds || waited <= StaySeconds)
            return;
        animator.Engine.Physics.OverlapSphere(owner, FireDistance, around, triggers: true);
        Fire = around.Find(thing => thing.SceneObject.Get<BonfireTrigger>() is not null)?.Transform.Position;
    }

    /// <summary>Called while the pet has nowhere to go. It falls asleep if its owner stays.</summary>
    public void LieDown()
    {
        if (waited > StaySeconds && animator.CurrentState().Name == "Idle" && !animator.IsFading())
            animator.SetTrigger(PetAnimations.Sleep);
    }

    public void End() => (waited, Fire) = (0, null);
}

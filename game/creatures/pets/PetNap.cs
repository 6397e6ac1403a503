using System.Numerics;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>A pet whose owner stays for a while lies down: by the fire, if there is one.</summary>
internal sealed class PetNap(Animator animator)
{
    /// <summary>Seconds until it believes that he stays, and metres to which it looks for a fire.</summary>
    private const float Patience = 9, Sight = 5;

    private readonly List<Collider> around = [];
    private float waited;

    /// <summary>The fire beside which it wants to lie.</summary>
    public Vector3? Fire { get; private set; }

    public void Wait(Vector3 owner, float seconds)
    {
        var before = waited;
        waited += seconds;
        if (before > Patience || waited <= Patience)
            return;
        animator.Engine.Physics.OverlapSphere(owner, Sight, around, triggers: true);
        Fire = around.Find(thing => thing.SceneObject.Get<BonfireTrigger>() is not null)?.Transform.Position;
    }

    /// <summary>It has nowhere to go.</summary>
    public void LieDown()
    {
        if (waited > Patience && animator.CurrentState().Name == "Idle" && !animator.IsFading())
            animator.SetTrigger(PetAnimations.Sleep);
    }

    public void End() => (waited, Fire) = (0, null);
}

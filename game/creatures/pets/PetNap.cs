using System.Numerics;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>Lets a pet lie down when its owner stays in one place for a while: beside a fire, if there is one.</summary>
internal sealed class PetNap(Animator animator)
{
    /// <summary>Seconds until the owner counts as staying, and distance from him in which a fire is searched for, in metres.</summary>
    private const float StaySeconds = 9, FireDistance = 5;

    /// <summary>Height above the ground at which nothing may stand between the pet and a fire, in metres.</summary>
    private const float EyeHeight = 0.5f;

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
        Fire = around.Find(thing => thing.SceneObject.Get<BonfireTrigger>() is not null && Sees(thing.SceneObject))?.Transform.Position;
    }

    /// <summary>Called while the pet has nowhere to go. It falls asleep if its owner stays.</summary>
    public void LieDown()
    {
        if (waited > StaySeconds && animator.CurrentState().Name == "Idle" && !animator.IsFading())
            animator.SetTrigger(PetAnimations.Sleep);
    }

    public void End() => (waited, Fire) = (0, null);

    /// <summary>Whether the pet can run straight to a fire. It would leave its owner's house for one behind the wall.</summary>
    private bool Sees(SceneObject fire)
    {
        var way = fire.Transform.Position - animator.Transform.Position;
        return !animator.Engine.Physics.Raycast(animator.Transform.Position + Vector3.UnitY * EyeHeight, way, out var hit, way.Length(),
            animator.Engine.Layers.Mask(GameLayers.Building, GameLayers.Scenery)) || hit.Collider.SceneObject.IsWithin(fire);
    }
}

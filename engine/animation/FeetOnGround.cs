using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Puts the feet of an upright figure on the ground below them, on slopes and steps. Also sets the animator's "InAir" while there
/// is no ground below the figure, unless <see cref="TellsAir"/> is off.
/// </summary>
public sealed class FeetOnGround : Component
{
    /// <summary>How far a foot may stand above or below the figure's position, in metres.</summary>
    private const float MaxOffset = 0.35f;

    /// <summary>Seconds without ground after which the figure counts as in the air. Less is only a bump.</summary>
    private const float AirDelay = 0.12f;

    private static readonly int inAir = AnimatorGraph.Id("InAir");

    private Animator? animator;
    private float sinceGround;

    /// <summary>Layers that count as ground.</summary>
    public int Mask { get; set; } = Physics.AllLayers;

    /// <summary>Whether to set the animator's "InAir" parameter. Off if other code sets it.</summary>
    public bool TellsAir { get; set; } = true;

    protected override void OnEnabled() => animator = SceneObject.Get<Animator>();

    protected override void OnLateUpdate()
    {
        if (animator is null)
            return;
        var seconds = Engine.Clock.Delta;
        var hasGround = Find(Transform.Position, out var below, out var normal);
        sinceGround = hasGround && below > -MaxOffset ? 0 : sinceGround + seconds;
        if (TellsAir)
            animator.SetBool(inAir, sinceGround > AirDelay);

        var skeleton = animator.Skeleton;
        skeleton.GroundL = Approach(skeleton.GroundL, Bones.FootL, seconds);
        skeleton.GroundR = Approach(skeleton.GroundR, Bones.FootR, seconds);
        var slope = hasGround ? Transform.ToLocalDirection(normal) : Vector3.UnitY;
        skeleton.GroundNormal = Vector3.Normalize(Vector3.Lerp(skeleton.GroundNormal, slope, Math.Min(1, seconds * 10)));
    }

    /// <summary>Moves a foot's height towards the ground below it: quickly, but without a jump.</summary>
    private float Approach(float height, int foot, float seconds)
    {
        var place = Transform.ToWorld(animator!.Skeleton.Place(foot) with { Y = 0 });
        var wanted = sinceGround == 0 && Find(place, out var found, out _) ? Math.Clamp(found, -MaxOffset, MaxOffset) : 0;
        return Maths.MoveTowards(height, wanted, 2.5f * seconds);
    }

    /// <summary>
    /// Finds the ground's height relative to a place, by a ray from knee height down. The ray starts inside the figure's
    /// own collider and thus misses it.
    /// </summary>
    private bool Find(Vector3 place, out float height, out Vector3 normal)
    {
        const float Above = 0.5f;
        var found = Engine.Physics.Raycast(place + new Vector3(0, Above, 0), -Vector3.UnitY, out var hit, Above + 2 * MaxOffset, Mask);
        (height, normal) = found ? (Above - hit.Distance, hit.Normal) : (-2 * MaxOffset, Vector3.UnitY);
        return found;
    }
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Puts the feet of an upright figure on the ground they stand over, on slopes and steps, and sets the animator's "InAir" while
/// there is none below it, unless whoever moves the figure does.
/// </summary>
public sealed class FeetOnGround : Component
{
    /// <summary>Metres that a foot may stand above or below the figure's own place.</summary>
    private const float Most = 0.35f;

    /// <summary>Seconds without ground that are only a bump.</summary>
    private const float Bump = 0.12f;

    private static readonly int inAir = AnimatorGraph.Id("InAir");

    private Animator? animator;
    private float sinceGround;

    /// <summary>Layers that bear feet.</summary>
    public int Mask { get; set; } = Physics.AllLayers;

    /// <summary>Sets "InAir".</summary>
    public bool TellsAir { get; set; } = true;

    protected override void OnEnabled() => animator = SceneObject.Get<Animator>();

    protected override void OnLateUpdate()
    {
        if (animator is null)
            return;
        var seconds = Engine.Clock.Delta;
        var hasGround = Find(Transform.Position, out var below, out var normal);
        sinceGround = hasGround && below > -Most ? 0 : sinceGround + seconds;
        if (TellsAir)
            animator.SetBool(inAir, sinceGround > Bump);

        var skeleton = animator.Skeleton;
        skeleton.GroundL = Approach(skeleton.GroundL, Bones.FootL, seconds);
        skeleton.GroundR = Approach(skeleton.GroundR, Bones.FootR, seconds);
        var slope = hasGround ? Transform.ToLocalDirection(normal) : Vector3.UnitY;
        skeleton.GroundNormal = Vector3.Normalize(Vector3.Lerp(skeleton.GroundNormal, slope, Math.Min(1, seconds * 10)));
    }

    /// <summary>Feet follow the ground quickly, but don't jump onto it.</summary>
    private float Approach(float height, int foot, float seconds)
    {
        var place = Transform.ToWorld(animator!.Skeleton.Place(foot) with { Y = 0 });
        var wanted = sinceGround == 0 && Find(place, out var found, out _) ? Math.Clamp(found, -Most, Most) : 0;
        return Maths.MoveTowards(height, wanted, 2.5f * seconds);
    }

    /// <summary>Height of the ground against the place, looked for from the knees down. The figure's own collider holds that point, so it is not met.</summary>
    private bool Find(Vector3 place, out float height, out Vector3 normal)
    {
        const float Above = 0.5f;
        var found = Engine.Physics.Raycast(place + new Vector3(0, Above, 0), -Vector3.UnitY, out var hit, Above + 2 * Most, Mask);
        (height, normal) = found ? (Above - hit.Distance, hit.Normal) : (-2 * Most, Vector3.UnitY);
        return found;
    }
}

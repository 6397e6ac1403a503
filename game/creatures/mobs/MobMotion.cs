using System.Numerics;
using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// What moves the body of a creature besides its behaviour: its animation, hits that push it back, and the ground. Only the owner's machine
/// moves it.
/// </summary>
internal sealed class MobMotion(SceneObject mob)
{
    /// <summary>Seconds between two checks of the ground below.</summary>
    private const float StepTime = 0.25f;

    /// <summary>
    /// Largest distance to which a hit pushes the creature away from the attacker, in metres. His next hit can still reach it.
    /// </summary>
    private const float RecoilReach = 1.3f;

    /// <summary>Distance from the creature's breast to the middle of a player whom it just doesn't touch, in metres.</summary>
    private const float RoomForPlayer = 0.33f;

    private readonly Body body = mob.Get<Body>()!;
    private readonly Animator animator = mob.Get<Animator>()!;

    /// <summary>Distance from the creature's middle to the front of its breast, in metres.</summary>
    private readonly float breast = mob.Get<SphereCollider>() is { } front ? front.Offset.Z + front.Radius : 0;

    private SlowUpdateProc? groundCheck;

    /// <summary>Whether the dead body no longer touches anything, not even the ground.</summary>
    private bool isLetThrough;

    /// <summary>What is left of the way by which a hit pushes the creature back.</summary>
    private Vector3 recoil;

    /// <summary>Keeps the feet of a creature that doesn't fly on the ground.</summary>
    public void StayOnGround() => groundCheck = new(new GroundFitter.GroundFitter(body, mob.Transform).UpdatePosition, StepTime);

    /// <summary>Has to be called when the creature has got its first or another owner.</summary>
    public void Begin(bool isMine) => (body.IsKinematic, animator.AppliesMotion) = (!isMine || isLetThrough, isMine);

    /// <summary>Holds the creature in place until <see cref="Begin"/> is called again.</summary>
    public void Hold() => (body.IsKinematic, animator.AppliesMotion) = (true, false);

    /// <summary>Called once a frame on the owner's machine.</summary>
    public void Update(float seconds)
    {
        groundCheck?.ProceedOnFixedUpdate(seconds);
        if (recoil == Vector3.Zero)
            return;
        var step = recoil * (1 - MathF.Exp(-9 * seconds));
        mob.Transform.Position += step;
        recoil = recoil.LengthSquared() > 1e-4f ? recoil - step : Vector3.Zero;
    }

    /// <summary>Pushes the creature back from the attacker.</summary>
    /// <param name="away">Offset from the attacker to the creature.</param>
    /// <param name="most">Longest way by which the creature is pushed, in metres.</param>
    public void GiveWay(Vector3 away, float most) => recoil = Maths.Normal(away) * Math.Clamp(RecoilReach - away.Length(), 0, most);

    /// <summary>
    /// Shortens a leap so that the creature arrives at the player in the moment of the hit, and stops it there.
    /// </summary>
    /// <param name="way">Offset from the creature to the player.</param>
    /// <param name="leap">How far the animation would carry the creature until the hit, in metres.</param>
    public void LeapTo(Vector3 way, float leap)
    {
        // The bodies of other players' creatures are kinematic, and so is one that is getting another owner.
        if (body.IsKinematic)
            return;
        var gap = way.Length() - breast - RoomForPlayer;
        animator.MotionShare = gap > 0 && gap < leap ? gap / leap : 1;
        animator.AppliesMotion = gap > 0 || Vector3.Dot(animator.Velocity, way) <= 0;
        if (!animator.AppliesMotion)
            body.Velocity = new(0, body.Velocity.Y, 0);
    }

    /// <summary>Lets the animation move the creature as usual after <see cref="LeapTo"/>.</summary>
    public void GoOn()
    {
        animator.AppliesMotion |= !body.IsKinematic;
        animator.MotionShare = 1;
    }

    /// <summary>Lets everybody walk through the dead body, which stays where it lies.</summary>
    public void LetThrough()
    {
        (isLetThrough, body.IsKinematic) = (true, true);
        foreach (var collider in mob.Components.OfType<Collider>())
            collider.IsTrigger = true;
    }
}

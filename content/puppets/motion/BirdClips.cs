namespace Drelan.Kesh.Content.Puppets;

/// <summary>What birds do. Their hands are wings: fold, flap, sweep, twist, flap of the tip.</summary>
public static class BirdClips
{
    /// <summary>The beak goes into the feathers.</summary>
    public static readonly ClipSet Preen = new("Preen")
    {
        ["IdleAction"] = Make("IdleAction", 2.6f, Tucked(30, (time, pose) =>
        {
            var bent = Maths.SmoothStep(0, 0.2f, time) * Maths.SmoothStep(1, 0.8f, time);
            pose[Pose.Head] = 38 * bent;
            pose[Pose.Head + 1] = 105 * bent + 6 * MathF.Sin(time * 60) * bent;
        }), loops: false),
    };

    public static readonly ClipSet Peck = new("Peck")
    {
        ["Attack"] = Make("Attack", 0.6f, Tucked(8, (time, pose) =>
        {
            var stab = MathF.Sin(MathF.PI * Maths.Between(0.3f, 0.7f, time));
            pose[Pose.HipTurn] = 30 * stab;
            pose[Pose.Head] = 26 * stab;
            pose[Pose.HandL] = pose[Pose.HandR] = 1 - 0.6f * stab;
        }), loops: false),
    };

    /// <param name="tuck">Degrees by which folded wings are turned down, for birds that sit upright.</param>
    internal static ClipSet For(float tuck) =>
    [
        Make("Idle", 3, Tucked(tuck, (time, pose) =>
        {
            pose[Pose.HipPlace + 1] = -0.05f;
            pose[Pose.Head + 1] = time < 0.5f ? -28 : 20;
            pose[Pose.Spine] = MathF.Sin(MathF.Tau * time);
        })),
        new BirdWalk("Move", 1.6f, tuck) { Loops = true },
        Make("Fly", 0.38f, Flap),
        .. Peck,
        Make("Dead", 0.9f, Tucked(tuck, (time, pose) =>
        {
            var fallen = Maths.SmoothStep(0, 0.6f, time);
            pose[Pose.FollowBody] = fallen;
            pose[Pose.HipPlace + 1] = -0.55f * fallen;
            pose[Pose.HipTurn + 2] = 150 * fallen;
            pose[Pose.Head] = 30 * fallen;
            pose[Pose.HandL] = pose[Pose.HandR] = 1 - 0.5f * fallen;
        }), loops: false),
        Make("Hit", 0.4f, Tucked(tuck, (_, pose) => (pose[Pose.Head], pose[Pose.Head + 1]) = (-24, 26))),
        .. Preen,
    ];

    private static PoseFunction Tucked(float tuck, PoseFunction formula) => (time, pose) =>
    {
        pose[Pose.HandL + 2] = pose[Pose.HandR + 2] = -tuck;
        formula(time, pose);
    };

    private static void Flap(float time, Span<float> pose)
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * time);
        foreach (var wing in (ReadOnlySpan<int>)[Pose.HandL, Pose.HandR])
        {
            pose[wing] = 0;
            pose[wing + 1] = 8 + 46 * sine;
            pose[wing + 2] = -8 * cosine;
            pose[wing + 3] = -14 * cosine;
            pose[wing + 4] = 30 * MathF.Sin(MathF.Tau * time - 1.1f);
        }
        pose[Pose.HipPlace + 1] = -0.16f * sine;
        pose[Pose.HipTurn] = 8;
        pose[Pose.Head] = -10;
        pose[Pose.FollowBody] = 1;
        foreach (var foot in (ReadOnlySpan<int>)[Pose.FootL, Pose.FootR])
            (pose[foot + 1], pose[foot + 2], pose[foot + 3]) = (0.35f, -0.7f, 70);
    }

    private static FormulaClip Make(string name, float length, PoseFunction formula, bool loops = true) => new(name, length, (time, pose) =>
    {
        pose[Pose.HandL] = pose[Pose.HandR] = 1;
        formula(time, pose);
    }) { Loops = loops, FromZero = true };
}

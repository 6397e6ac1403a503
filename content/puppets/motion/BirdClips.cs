namespace Drelan.Kesh.Content.Puppets;

/// <summary>Clips of birds. Their hands are wings, with the values fold, flap, sweep, twist, and flap of the tip.</summary>
public static class BirdClips
{
    /// <summary>How deep the belly of a swimming bird lies below the surface, in leg lengths.</summary>
    private const float Draught = 0.72f;

    /// <summary>Puts the beak into the feathers.</summary>
    public static readonly ClipSet Preen = Action("Preen", 2.6f, 30, (time, pose) =>
    {
        var bent = Maths.SmoothStep(0, 0.2f, time) * Maths.SmoothStep(1, 0.8f, time);
        pose[Pose.Head] = 38 * bent;
        pose[Pose.Head + 1] = 105 * bent + 6 * MathF.Sin(time * 60) * bent;
    });

    /// <summary>Dips the head under water, with the tail up.</summary>
    public static readonly ClipSet Dabble = Action("Dabble", 3.4f, 8, (time, pose) =>
    {
        var under = Maths.SmoothStep(0, 0.14f, time) * Maths.SmoothStep(1, 0.86f, time);
        Float(time, pose);
        pose[Pose.FollowBody] = under;
        pose[Pose.HipPlace + 1] = -Draught + 0.30f * under;
        pose[Pose.HipTurn] = 92 * under + 4 * MathF.Sin(time * 26) * under;
        pose[Pose.Head] = 30 * under;
        pose[Pose.Tail + 1] = 16 * MathF.Sin(time * 34) * under;
        foreach (var (foot, phase) in (ReadOnlySpan<(int, float)>)[(Pose.FootL, 0), (Pose.FootR, MathF.PI)])
            pose[foot + 2] = 0.35f * under * MathF.Sin(time * 44 + phase);
    });

    /// <summary>Turns the head to the back and returns, as only owls can.</summary>
    public static readonly ClipSet TurnHead = Action("TurnHead", 4, 55, (time, pose) =>
    {
        pose[Pose.HipPlace + 1] = -0.05f;
        pose[Pose.Head + 1] = 172 * Maths.SmoothStep(0.08f, 0.34f, time) * Maths.SmoothStep(0.92f, 0.74f, time);
        pose[Pose.Head + 2] = 24 * MathF.Sin(MathF.PI * Maths.Between(0.4f, 0.68f, time));
    });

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

    /// <param name="tuck">How far folded wings are turned down, in degrees, for birds that sit upright.</param>
    /// <param name="lean">How far the body bends forward in flight, in degrees.</param>
    /// <param name="floats">Whether the bird sits as if it swam, on the water and in the grass.</param>
    internal static ClipSet For(float tuck, float lean, bool floats = false) =>
    [
        Make("Idle", 3, Tucked(tuck, (time, pose) =>
        {
            pose[Pose.HipPlace + 1] = -0.05f;
            pose[Pose.Head + 1] = time < 0.5f ? -28 : 20;
            pose[Pose.Spine] = MathF.Sin(MathF.Tau * time);
            if (floats)
                Float(time, pose);
        })),
        new BirdWalk("Move", 1.6f, tuck) { Loops = true },
        Make("Fly", 0.42f, (time, pose) => Flap(time, pose, lean)),
        .. Peck,
        Make("Dead", 0.9f, Tucked(tuck, (time, pose) =>
        {
            // The dead bird lies on its side with one wing half open. On its back, the head would lie under the ground.
            var fallen = Maths.SmoothStep(0, 0.6f, time);
            pose[Pose.FollowBody] = fallen;
            pose[Pose.HipPlace + 1] = -0.75f * fallen;
            pose[Pose.HipTurn + 2] = 98 * fallen;
            pose[Pose.Head + 1] = 40 * fallen;
            pose[Pose.HandR] = 1 - 0.35f * fallen;
        }), loops: false),
        Make("Hit", 0.4f, Tucked(tuck, (time, pose) =>
        {
            if (floats)
                Float(time, pose);
            (pose[Pose.HipTurn], pose[Pose.Head], pose[Pose.Head + 1]) = (-16, -24, 26);
        })),
        .. Preen,
    ];

    private static void Float(float time, Span<float> pose)
    {
        var wave = MathF.Sin(MathF.Tau * time);
        pose[Pose.FollowBody] = 1;
        pose[Pose.HipPlace + 1] = -Draught + 0.05f * wave;
        pose[Pose.HipTurn] = 2 * MathF.Cos(MathF.Tau * time);
        pose[Pose.HipTurn + 2] = 2.5f * wave;
    }

    private static PoseFunction Tucked(float tuck, PoseFunction formula) => (time, pose) =>
    {
        pose[Pose.HandL + 2] = pose[Pose.HandR + 2] = -tuck;
        formula(time, pose);
    };

    private static void Flap(float time, Span<float> pose, float lean)
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * time);
        foreach (var wing in (ReadOnlySpan<int>)[Pose.HandL, Pose.HandR])
        {
            pose[wing] = 0;
            pose[wing + 1] = 6 + 52 * sine;
            pose[wing + 2] = -8 * cosine;
            pose[wing + 3] = -16 * cosine;
            pose[wing + 4] = 32 * MathF.Sin(MathF.Tau * time - 1.1f);
        }
        pose[Pose.HipPlace + 1] = -0.22f * sine;
        pose[Pose.HipTurn] = lean;
        pose[Pose.Spine] = 0.2f * lean;
        pose[Pose.Head] = -0.9f * lean;
        pose[Pose.FollowBody] = 1;
        foreach (var foot in (ReadOnlySpan<int>)[Pose.FootL, Pose.FootR])
            (pose[foot + 1], pose[foot + 2], pose[foot + 3]) = (0.35f, -0.7f, 70);
    }

    private static ClipSet Action(string name, float length, float tuck, PoseFunction formula) =>
        new(name) { ["IdleAction"] = Make("IdleAction", length, Tucked(tuck, formula), loops: false) };

    private static FormulaClip Make(string name, float length, PoseFunction formula, bool loops = true) => new(name, length, (time, pose) =>
    {
        pose[Pose.HandL] = pose[Pose.HandR] = 1;
        formula(time, pose);
    }) { Loops = loops, FromZero = true };
}

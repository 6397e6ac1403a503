using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// A pose is 48 numbers: where hips, hands and feet want to be, and a few angles. Blending, layers and masks are plain loops
/// over them, and feet stay on the ground whatever is blended. Angles are degrees: pitch, yaw, roll, positive yaw to the right.
/// </summary>
public static class Pose
{
    /// <summary>Place of the hips in leg lengths: right, up, forward from rest.</summary>
    public const int HipPlace = 0;
    public const int HipTurn = 3;
    public const int Spine = 6;
    public const int Head = 9;

    /// <summary>
    /// Place in arm lengths from the shoulder (outwards, up, forward), turn of the elbow, three angles of the wrist. Wings read
    /// it as fold, flap, sweep, twist, flap of the tip.
    /// </summary>
    public const int HandL = 12;
    public const int HandR = 19;

    /// <summary>Place in leg lengths from where it stands at rest (outwards, up, forward), pitch, yaw outwards, knee outwards.</summary>
    public const int FootL = 26;
    public const int FootR = 32;
    public const int Tail = 38;
    public const int Jaw = 41;

    /// <summary>0 open, 1 closed.</summary>
    public const int Lids = 42;
    public const int Ears = 43;

    /// <summary>The left hand grips the shaft that the right one holds: 1 behind it, -1 before it.</summary>
    public const int BothHands = 44;

    /// <summary>0: feet stay on the ground, 1: they go with the body, for lying and flying.</summary>
    public const int FollowBody = 45;

    /// <summary>1: keeps a staff or torch upright, right hand and left hand.</summary>
    public const int Upright = 46;

    public const int Count = 48;

    private static readonly float[] standing = MakeStanding();

    /// <summary>A person at ease.</summary>
    public static ReadOnlySpan<float> Standing => standing;

    public static void Blend(ReadOnlySpan<float> from, ReadOnlySpan<float> to, float weight, Span<float> result)
    {
        var a = MemoryMarshal.Cast<float, Vector4>(from);
        var b = MemoryMarshal.Cast<float, Vector4>(to);
        var mixed = MemoryMarshal.Cast<float, Vector4>(result);
        for (var i = 0; i < mixed.Length; i++)
            mixed[i] = a[i] + (b[i] - a[i]) * weight;
    }

    /// <summary>
    /// Blends two poses of a body with arms. A straight line between two places of a hand leads through the chest, so the
    /// hands travel on arcs round their shoulders. The result must be neither of the two.
    /// </summary>
    public static void BlendOnArcs(ReadOnlySpan<float> from, ReadOnlySpan<float> to, float weight, Span<float> result)
    {
        Blend(from, to, weight, result);
        KeepReach(from, to, weight, result, HandL);
        KeepReach(from, to, weight, result, HandR);
    }

    private static void KeepReach(ReadOnlySpan<float> from, ReadOnlySpan<float> to, float weight, Span<float> result, int hand)
    {
        var reach = Reach(result, hand);
        if (reach < 0.02f)
            return;
        var before = Reach(from, hand);
        var stretch = MathF.Min(3, (before + (Reach(to, hand) - before) * weight) / reach);
        result[hand] *= stretch;
        result[hand + 1] *= stretch;
        result[hand + 2] *= stretch;
    }

    private static float Reach(ReadOnlySpan<float> pose, int hand) => At(pose, hand).Length();

    internal static Vector3 At(ReadOnlySpan<float> pose, int first) => new(pose[first], pose[first + 1], pose[first + 2]);

    private static float[] MakeStanding()
    {
        var pose = new float[Count];
        pose[HipPlace + 1] = -0.015f;
        foreach (var hand in (int[])[HandL, HandR])
            (pose[hand], pose[hand + 1], pose[hand + 2]) = (0.10f, -0.95f, 0.12f);
        foreach (var foot in (int[])[FootL, FootR])
            (pose[foot], pose[foot + 4]) = (0.03f, 12);
        return pose;
    }
}

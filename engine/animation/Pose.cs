using System.Numerics;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// The channels of a pose: 48 numbers for the places of hips, hands and feet, and for a few angles. As feet have places rather
/// than angles, they stay on the ground in every blend. Angles are in degrees: pitch, yaw (positive to the right), roll.
/// </summary>
public static class Pose
{
    /// <summary>Offset of the hips from rest, in leg lengths: right, up, forward.</summary>
    public const int HipPlace = 0;
    public const int HipTurn = 3;
    public const int Spine = 6;
    public const int Head = 9;

    /// <summary>
    /// Seven channels of the left hand: offset from the shoulder in arm lengths (outwards, up, forward), turn of the elbow, three
    /// angles of the wrist. For wings: fold, flap, sweep, twist, flap of the tip.
    /// </summary>
    public const int HandL = 12;
    public const int HandR = 19;

    /// <summary>
    /// Six channels of the left foot: offset from rest in leg lengths (outwards, up, forward), pitch, yaw
    /// outwards, turn of the knee outwards.
    /// </summary>
    public const int FootL = 26;
    public const int FootR = 32;
    public const int Tail = 38;
    public const int Jaw = 41;

    /// <summary>How far the eyelids are closed: 0 open, 1 closed.</summary>
    public const int Lids = 42;
    public const int Ears = 43;

    /// <summary>
    /// How firmly the left hand grips the shaft in the right hand: 1 behind the right hand, -1 in front of it, 0 not at all.
    /// </summary>
    public const int BothHands = 44;

    /// <summary>0 if the feet stay on the ground, 1 if they move with the body, as in lying and flying.</summary>
    public const int FollowBody = 45;

    /// <summary>1 to keep a staff or torch upright: first the right hand, then the left one.</summary>
    public const int Upright = 46;

    public const int Count = 48;

    private static readonly float[] standing = MakeStanding();

    /// <summary>The pose of a person who stands at ease.</summary>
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
    /// Blends two poses of a body with arms. The hands travel on arcs round their shoulders, as a straight line may lead through
    /// the chest. The result must be a span of its own.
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

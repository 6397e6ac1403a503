using System.Numerics;
using static Drelan.Engine.Bones;

namespace Drelan.Engine;

public enum RigKind
{
    Upright,
    FourLegged,
    Winged,
}

/// <summary>The positions of a body's joints at rest, in metres. All figures of a kind share one rig.</summary>
public sealed class Rig
{
    private readonly Vector3[] joints;

    public Rig(RigKind kind, Vector3[] joints)
    {
        if (joints.Length != Count)
            throw new ArgumentException($"A rig has {Count} joints, not {joints.Length}.", nameof(joints));
        Kind = kind;
        this.joints = joints;
        LegLength = Length(ThighL) + Length(ShinL);
        ArmLength = Length(ArmL) + Length(ForearmL);
        AnkleHeight = joints[FootL].Y;
    }

    public RigKind Kind { get; }

    public float LegLength { get; }

    public float ArmLength { get; }

    public float AnkleHeight { get; }

    /// <summary>Distance from the ankle forward to the point over which the foot rolls, in metres.</summary>
    public float Toe { get; init; } = 0.13f;

    public float Heel { get; init; } = 0.05f;

    /// <summary>1 if the knees bend forward, -1 if they bend back, as hocks do.</summary>
    public float KneeSide { get; init; } = 1;

    public float HeadScale { get; init; } = 1;

    /// <summary>Half the thickness of the trunk: a lying body rests this far above the ground.</summary>
    public float Girth { get; init; } = 0.11f;

    public Vector3 this[int bone] => joints[bone];

    /// <summary>Inverse rotations of the limbs at rest, for <see cref="Limb"/>. Null until first needed.</summary>
    internal Quaternion[]? LimbFrames { get; set; }

    public static Rig Human(
        float leg = 0.80f,
        float torso = 0.56f,
        float arm = 0.54f,
        float halfShoulder = 0.182f,
        float halfHip = 0.092f,
        float headScale = 1.17f,
        float ankle = 0.09f,
        float girth = 0.11f)
    {
        var joints = new Vector3[Count];
        var hip = ankle + leg;
        joints[Hips] = new(0, hip + 0.03f, 0);
        joints[Spine] = new(0, hip + torso * 0.22f, 0);
        joints[Chest] = new(0, hip + torso * 0.52f, 0);
        joints[Neck] = new(0, hip + torso * 0.98f, -0.005f);
        joints[Head] = joints[Neck] + new Vector3(0, 0.055f * headScale, 0.01f);

        foreach (var (side, upperArm, thigh) in ((float, int, int)[])[(-1, ArmL, ThighL), (1, ArmR, ThighR)])
        {
            joints[upperArm] = new(side * halfShoulder, hip + torso * 0.86f, 0);
            joints[upperArm + 1] = joints[upperArm] + new Vector3(side * 0.012f, -arm * 0.52f, 0);
            joints[upperArm + 2] = joints[upperArm + 1] + new Vector3(side * 0.004f, -arm * 0.48f, 0);
            joints[thigh] = new(side * halfHip, hip, 0);
            joints[thigh + 1] = new(side * (halfHip + 0.004f), ankle + leg * 0.49f, 0);
            joints[thigh + 2] = new(side * (halfHip + 0.008f), ankle, 0);
        }

        joints[Tail] = new(0, hip, -0.12f);
        joints[TailEnd] = joints[Tail] + new Vector3(0, -0.2f, -0.15f);
        joints[Jaw] = joints[Head] + new Vector3(0, 0.05f, 0.02f) * headScale;
        joints[Lids] = joints[Head] + new Vector3(0, 0.142f, 0.09f) * headScale;
        joints[Ears] = joints[Head] + new Vector3(0, 0.24f, 0) * headScale;
        joints[ItemR] = joints[HandR] + new Vector3(0, -0.055f, 0);
        joints[ItemL] = joints[HandL] + new Vector3(0, -0.055f, 0);
        return new(RigKind.Upright, joints) { HeadScale = headScale, Girth = girth };
    }

    internal float Length(int bone) => Vector3.Distance(joints[bone], joints[bone + 1]);
}

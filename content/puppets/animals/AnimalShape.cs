using System.Numerics;
using static Drelan.Engine.Bones;

namespace Drelan.Kesh.Content.Puppets;

internal enum EarKind
{
    Pointed,
    Long,
    Leaf,
    Hanging,
}

internal enum TailKind
{
    Bushy,
    Puff,
    Thin,
    Curled,
    Tufted,
}

[Flags]
internal enum Traits
{
    None = 0,
    Hooves = 1,

    /// <summary>A ridge of bristles along the back.</summary>
    Ridge = 2,
    Mane = 4,

    /// <summary>A light breast.</summary>
    Bib = 8,
    Cheeks = 16,

    /// <summary>Dark legs.</summary>
    Socks = 32,
    PaleLegs = 64,
    Antlers = 128,
    PalmedAntlers = 256,

    /// <summary>A flap of skin under the throat.</summary>
    Bell = 512,
    Tusks = 1024,
    SnoutDisc = 2048,
}

/// <summary>The measures of a four-legged animal, in metres.</summary>
internal sealed record AnimalShape
{
    /// <summary>Height of the back above the ground.</summary>
    public float Height { get; init; }

    /// <summary>Distance from the shoulder to the hip.</summary>
    public float Length { get; init; }

    public float HalfWidth { get; init; }

    public float Rump { get; init; }

    public float Belly { get; init; }

    public float Chest { get; init; }

    public float NeckRadius { get; init; }

    public float NeckLength { get; init; }

    /// <summary>Rise of the neck above level, in degrees.</summary>
    public float NeckAngle { get; init; }

    public float LegRadius { get; init; }

    public float HeadWidth { get; init; }

    public float HeadHeight { get; init; }

    public float Snout { get; init; }

    public float SnoutWidth { get; init; }

    public float SnoutHeight { get; init; }

    /// <summary>How far the nose lies below the brow.</summary>
    public float Drop { get; init; }

    public EarKind Ears { get; init; } = EarKind.Pointed;

    public float EarLength { get; init; }

    public TailKind Tail { get; init; } = TailKind.Bushy;

    public float TailLength { get; init; }

    /// <summary>How slim the waist is.</summary>
    public float Tuck { get; init; } = 0.16f;

    public Traits Traits { get; init; }

    /// <summary>Colour of the iris, or null for black eyes.</summary>
    public Paint? Iris { get; init; }

    public bool Has(Traits trait) => Traits.HasFlag(trait);

    public Rig MakeRig()
    {
        var joints = new Vector3[Count];
        var top = Height - Chest * 0.55f;
        var ankle = Height * 0.07f;
        joints[Hips] = new(0, top, -Length * 0.5f);
        joints[Spine] = new(0, top, -Length * 0.15f);
        joints[Bones.Chest] = new(0, top, Length * 0.2f);
        joints[Neck] = new(0, top + Chest * 0.25f, Length * 0.5f);
        var (sine, cosine) = MathF.SinCos(NeckAngle * Maths.ToRadians);
        joints[Head] = joints[Neck] + new Vector3(0, sine, cosine) * NeckLength;
        Symmetry.BothSides((side, arm, thigh) =>
        {
            AddLeg(arm, side, Length * 0.42f, 0.48f);
            AddLeg(thigh, side, -Length * 0.5f, 0.50f);
        });
        joints[Bones.Tail] = new(0, top + Rump * 0.45f, -Length * 0.5f - Rump * 0.85f);
        joints[TailEnd] = joints[Bones.Tail] + new Vector3(0, -0.1f, -0.9f) * TailLength * 0.45f;
        joints[Jaw] = joints[Head] + new Vector3(0, -HeadHeight * 0.35f, HeadWidth * 0.5f);
        joints[Lids] = joints[Head];
        joints[Bones.Ears] = joints[Head] + new Vector3(0, HeadHeight * 0.7f, -HeadWidth * 0.2f);
        joints[ItemR] = joints[ItemL] = joints[Head] + new Vector3(0, -Drop, Snout);
        return new(RigKind.FourLegged, joints) { KneeSide = -1, Toe = 0.02f, Heel = 0.02f, Girth = Belly * 0.8f };

        void AddLeg(int limb, float side, float z, float knee)
        {
            joints[limb] = new(side * HalfWidth, top - Chest * 0.15f, z);
            joints[limb + 1] = new(side * HalfWidth, ankle + (joints[limb].Y - ankle) * knee, z);
            joints[limb + 2] = new(side * HalfWidth, ankle, z);
        }
    }
}

using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of the Volkolak: half man, half wolf.</summary>
internal static class Volkolak
{
    private static readonly Paint fur = Paint.Skin;
    private static readonly Paint mane = Paint.Hair;
    private static readonly Paint light = Paint.Cloth;

    public static void Build(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Softness = 0.05f;
        Trunk(mesh, rig, girth);
        Symmetry.BothSides((_, arm, thigh) =>
        {
            MonsterParts.Limb(mesh, rig, arm, 0.064f * girth, fur, mane);
            MonsterParts.Limb(mesh, rig, thigh, 0.078f * girth, fur, mane);
        });
        MonsterParts.Claws(mesh, rig, fur * 0.75f, 0x1f1c1b, 1.25f);
        MonsterParts.Paws(mesh, rig, fur * 0.85f, 0x1f1c1b, 1.15f);
        Skull(mesh, rig);
        TailOf(mesh, rig);
    }

    private static void Trunk(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.5f);
        mesh.At(0, 0, 0).Paint(fur);
        LoftRing[] rings =
        [
            Ring(hip - 0.08f, 0.105f * girth, 0.10f * girth),
            Ring(hip, 0.155f * girth, 0.125f * girth),
            Ring(hip + torso * 0.28f, 0.138f * girth, 0.112f * girth, 0.006f),
            Ring(hip + torso * 0.56f, 0.205f * girth, 0.160f * girth, 0.010f),
            Ring(hip + torso * 0.78f, 0.240f * girth, 0.165f * girth, 0.004f),
            Ring(hip + torso * 0.95f, 0.170f * girth, 0.130f * girth, -0.01f),
            Ring(hip + torso * 1.06f, 0.09f, 0.09f, 0),
        ];
        mesh.Loft(12, rings);
        mesh.Panel(12, 0.6f, 0.006f, light, rings, 1, 5);
        // The mane stands off the shoulders.
        mesh.Bone(Chest);
        for (var i = 0; i < 16; i++)
        {
            var (sine, cosine) = MathF.SinCos(i / 16f * MathF.Tau);
            mesh.At(cosine * 0.150f * girth, rig[Neck].Y - 0.015f + 0.03f * (i % 2), sine * 0.110f * girth - 0.02f, sine * 50, 0,
                -cosine * 50)
                .Paint(mane * (i % 2 == 0 ? 1 : 1.2f)).Loft(5, Ring(-0.10f, 0.004f), Ring(-0.02f, 0.052f), Ring(0.06f, 0.030f));
        }
    }

    private static void Skull(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        mesh.Weights = Weighting.Between(Neck, Head, rig[Neck].Y, rig[Head].Y + 0.10f);
        mesh.At(rig[Neck]).Paint(fur).Loft(9, Ring(-0.12f, 0.115f), Ring(0, 0.100f), Ring(0.12f, 0.092f, 0.10f, 0.01f),
            Ring(0.24f, 0.07f, 0.08f, 0.02f));
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(fur);
        mesh.AlongZ = true;
        mesh.Loft(
            10,
            Ring(-0.105f, 0.055f, 0.055f, 0.135f, 0, mane),
            Ring(-0.060f, 0.102f, 0.100f, 0.130f, 0, fur),
            Ring(0.020f, 0.112f, 0.106f, 0.130f, 0, fur),
            Ring(0.078f, 0.082f, 0.078f, 0.122f, 0, fur * 1.08f),
            Ring(0.120f, 0.052f, 0.046f, 0.106f, 0, fur * 1.1f),
            Ring(0.215f, 0.036f, 0.032f, 0.096f, 0, fur * 1.1f),
            Ring(0.235f, 0.020f, 0.020f, 0.100f, 0, 0x171314));
        mesh.Bone(Jaw)
            .Loft(8, Ring(0.02f, 0.06f, 0.03f, 0.062f, 0, light), Ring(0.12f, 0.042f, 0.020f, 0.058f, 0, light),
                Ring(0.205f, 0.024f, 0.012f, 0.062f, 0, light));
        mesh.AlongZ = false;
        foreach (var side in Symmetry.Sides)
        {
            mesh.Bone(Head);
            for (var tooth = 0; tooth < 3; tooth++)
                mesh.At(rig[Head] + new Vector3(side * (0.040f - 0.007f * tooth), 0.074f, 0.130f + 0.032f * tooth) * size, 180, 0, 0,
                    size).Paint(0xf5eeda)
                    .Loft(4, Ring(-0.004f, 0.007f), Ring(0.022f + 0.006f * tooth, 0.001f));
            mesh.Bone(Ears).At(rig[Head] + new Vector3(side * 0.072f, 0.215f, -0.020f) * size, -14, 0, side * -16, size).Paint(mane)
                .Loft(5, Ring(-0.02f, 0.036f, 0.020f), Ring(0.045f, 0.032f, 0.016f), Ring(0.130f, 0.003f));
        }
        MonsterParts.Eyes(mesh, rig, 0xffb21f, 0.060f, 0.176f, 0.080f, 0.016f);
    }

    private static void TailOf(FigureBuilder mesh, Rig rig)
    {
        mesh.Weights = place => (Tail, TailEnd, Maths.SmoothStep(-0.12f, -0.42f, place.Z));
        mesh.At(rig[Tail]).Paint(mane)
            .Tube(7,
                [new(0, 0.04f, 0.06f), new(0, -0.02f, -0.08f), new(0, -0.16f, -0.22f), new(0, -0.36f, -0.28f),
                    new(0, -0.52f, -0.24f)], [0.03f, 0.05f, 0.075f, 0.062f, 0.004f], [fur, fur, mane, mane]);
    }
}

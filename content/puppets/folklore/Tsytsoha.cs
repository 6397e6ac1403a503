using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of the Tsytsoha: a hag of the marshes with the hide of a toad, whose leather makes the best shoes.</summary>
internal static class Tsytsoha
{
    private static readonly Paint hide = Paint.Skin;
    private static readonly Paint belly = Paint.Cloth;
    private static readonly Paint fin = Paint.Accent;

    public static void Build(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.4f);
        mesh.At(0, 0, 0).Paint(hide);
        mesh.PatternRepeats = 9;
        LoftRing[] rings =
        [
            Ring(hip - 0.10f, 0.13f * girth, 0.12f * girth, 0, 0, hide),
            Ring(hip, 0.205f * girth, 0.185f * girth, 0.006f, 0, hide, Stitches.Scales),
            Ring(hip + torso * 0.25f, 0.225f * girth, 0.215f * girth, 0.018f, 0, hide, Stitches.Scales),
            Ring(hip + torso * 0.55f, 0.215f * girth, 0.185f * girth, 0.010f, 0, hide, Stitches.Scales),
            Ring(hip + torso * 0.82f, 0.205f * girth, 0.140f * girth, 0, 0, hide),
            Ring(hip + torso * 1.04f, 0.11f, 0.10f, 0, 0, hide),
        ];
        mesh.Loft(14, rings);
        mesh.Panel(14, 0.55f, 0.006f, belly, rings, 1, 4);
        mesh.PatternRepeats = 6;
        Symmetry.BothSides((_, arm, thigh) =>
        {
            MonsterParts.Limb(mesh, rig, arm, 0.056f * girth, hide, hide * 0.86f);
            MonsterParts.Limb(mesh, rig, thigh, 0.078f * girth, hide, hide * 0.86f);
        });
        MonsterParts.Claws(mesh, rig, hide * 1.1f, 0x2b332a, 1.05f);
        MonsterParts.Paws(mesh, rig, hide * 1.1f, 0x2b332a, 1.25f);
        Skull(mesh, rig);
        Fins(mesh, rig, girth);
    }

    private static void Skull(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(hide);
        mesh.Softness = 0.5f;
        mesh.Loft(
            14,
            Ring(0.055f, 0.090f, 0.092f, 0.010f, 0, hide),
            Ring(0.075f, 0.138f, 0.120f, 0.016f, 0, hide),
            Ring(0.120f, 0.128f, 0.110f, 0.006f, 0, hide),
            Ring(0.170f, 0.094f, 0.086f, -0.006f, 0, hide * 0.94f),
            Ring(0.196f, 0.040f, 0.040f, -0.01f, 0, hide * 0.9f));
        mesh.Bone(Jaw).Loft(
            14,
            Ring(-0.030f, 0.060f, 0.050f, 0.010f, 0, belly),
            Ring(0.010f, 0.122f, 0.106f, 0.014f, 0, belly),
            Ring(0.052f, 0.134f, 0.116f, 0.016f, 0, belly),
            Ring(0.058f, 0.110f, 0.096f, 0.012f, 0, 0x5a2430));
        mesh.Softness = FigureBuilder.Fabric;
        mesh.Bone(Neck).At(rig[Neck]).Paint(hide).Loft(9, Ring(-0.08f, 0.085f), Ring(0.06f, 0.075f));
        // The eyes stand on top of the head.
        foreach (var side in Symmetry.Sides)
            mesh.Bone(Head).At(rig[Head] + new Vector3(side * 0.066f, 0.176f, 0.038f) * size, scale: size).Paint(hide * 1.1f)
                .Ball(0.042f, 0.040f, 0.040f, 10, 6);
        MonsterParts.Eyes(mesh, rig, 0xe8d23a, 0.068f, 0.184f, 0.062f, 0.020f);
        for (var wart = 0; wart < 9; wart++)
        {
            var (sine, cosine) = MathF.SinCos(wart * 2.4f);
            mesh.Bone(Head)
                .At(rig[Head] + new Vector3(cosine * 0.085f, 0.145f + 0.012f * (wart % 3), sine * 0.080f - 0.01f) * size, scale: size)
                .Paint(hide * 0.8f).Ball(0.013f, 0.011f, 0.013f, 5, 3);
        }
    }

    private static void Fins(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.4f);
        for (var i = 0; i < 7; i++)
            mesh.At(0, hip + torso * (0.05f + 0.145f * i), -(0.165f + 0.035f * MathF.Sin(i / 6f * MathF.PI)) * girth, -62)
                .Paint(fin * (i % 2 == 0 ? 1 : 0.8f))
                .Loft(4, Ring(-0.03f, 0.010f, 0.050f), Ring(0.09f + 0.04f * MathF.Sin(i / 6f * MathF.PI), 0.002f, 0.012f));
        foreach (var side in Symmetry.Sides)
            mesh.Bone(Ears).At(rig[Head], scale: rig.HeadScale).Paint(fin)
                .Tube(6, [new(side * 0.12f, 0.10f, -0.01f), new(side * 0.18f, 0.13f, -0.035f), new(side * 0.235f, 0.18f, -0.06f)],
                    [0.030f, 0.046f, 0.002f], default, 0.25f);
    }
}

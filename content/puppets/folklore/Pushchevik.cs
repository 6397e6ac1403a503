using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figure of the Pushchevik: a walking thicket of bark, moss and branches.</summary>
internal static class Pushchevik
{
    private static readonly Paint bark = Paint.Leather;
    private static readonly Paint moss = Paint.Skin;

    public static void Build(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Softness = 0;
        Coat(mesh, rig, girth);
        Symmetry.BothSides((side, arm, thigh) =>
        {
            MonsterParts.Limb(mesh, rig, arm, 0.050f * girth, bark, bark * 1.2f);
            MonsterParts.Limb(mesh, rig, thigh, 0.070f * girth, bark, bark * 0.85f);
            // Moss hangs from the arms, and a twig grows out of each shoulder.
            mesh.Weights = Weighting.Limb(rig, arm, 0.05f);
            for (var i = 0; i < 8; i++)
            {
                var place = Vector3.Lerp(rig[arm], rig[arm + 2], 0.05f + i * 0.115f);
                mesh.At(place + new Vector3(side * 0.01f, 0, i % 2 == 0 ? 0.03f : -0.03f)).Paint(moss * (0.75f + 0.2f * (i % 3)))
                    .Loft(5, Ring(-0.13f - 0.03f * (i % 3), 0.003f), Ring(-0.03f, 0.040f), Ring(0.035f, 0.034f));
            }
            Twig(mesh, rig[arm] + new Vector3(0, 0.05f, -0.02f), new(side * 0.5f, 1, -0.25f), 0.34f);
        });
        MonsterParts.Claws(mesh, rig, bark * 1.1f, bark * 0.6f, 1.3f);
        MonsterParts.Paws(mesh, rig, bark * 0.9f, bark * 0.6f, 1.3f);
        Skull(mesh, rig);
    }

    private static void Coat(FigureBuilder mesh, Rig rig, float girth)
    {
        var (hip, torso) = (rig[ThighL].Y, rig[Neck].Y - rig[ThighL].Y);
        mesh.Weights = Weighting.Torso(rig, 0.62f);
        // Layers of moss, like the boughs of an old spruce.
        for (var layer = 0; layer < 7; layer++)
        {
            var share = layer / 6f;
            var low = hip - 0.42f + share * (torso + 0.34f);
            var wide = (0.29f - 0.07f * share + 0.03f * MathF.Sin(share * MathF.PI)) * girth;
            mesh.At(0, 0, 0, 0, layer * 23).Paint(moss * (layer % 2 == 0 ? 0.8f : 1.05f)).Loft(
                9,
                Ring(low, wide * 0.72f, wide * 0.62f, 0, 0, moss * 0.6f),
                Ring(low + 0.01f, wide, wide * 0.86f),
                Ring(low + 0.16f, wide * 0.78f, wide * 0.66f),
                Ring(low + 0.26f, wide * 0.55f, wide * 0.46f));
        }
        mesh.Bone(Chest);
        foreach (var (place, colour) in (ReadOnlySpan<(Vector3, int)>)
            [(new(0.13f, -0.12f, 0.15f), 0xc0392b), (new(0.17f, -0.16f, 0.11f), 0xa93226), (new(-0.15f, -0.22f, 0.14f), 0xd8b25a),
                (new(-0.10f, -0.08f, 0.16f), 0xc0392b)])
        {
            var at = rig[Neck] + place * girth;
            mesh.At(at).Paint(0xe9dfc8).Loft(6, Ring(-0.04f, 0.014f), Ring(0.01f, 0.012f));
            mesh.At(at + new Vector3(0, 0.016f, 0)).Paint(colour).Ball(0.036f, 0.020f, 0.036f, 8, 4);
        }
    }

    private static void Skull(FigureBuilder mesh, Rig rig)
    {
        var size = rig.HeadScale;
        mesh.Bone(Head).At(rig[Head], scale: size).Paint(bark);
        mesh.Loft(
            8,
            Ring(-0.05f, 0.050f, 0.050f, 0.02f),
            Ring(0.02f, 0.090f, 0.090f, 0.01f, 0, bark * 1.1f),
            Ring(0.10f, 0.104f, 0.100f, 0, 0, bark),
            Ring(0.18f, 0.100f, 0.096f, -0.004f, 0, bark * 0.88f),
            Ring(0.24f, 0.066f, 0.066f, -0.01f, 0, moss),
            Ring(0.27f, 0.020f, 0.020f, -0.01f, 0, moss));
        mesh.Paint(bark * 1.2f)
            .Tube(6, [new(0, 0.150f, 0.092f), new(0.004f, 0.110f, 0.126f), new(0, 0.078f, 0.150f)], [0.014f, 0.022f, 0.008f]);
        for (var i = 0; i < 9; i++)
        {
            var (sine, cosine) = MathF.SinCos((i / 8f * 1.1f - 0.05f) * MathF.PI);
            mesh.Bone(Jaw).At(rig[Head] + new Vector3(cosine * 0.080f, 0.045f, 0.020f + sine * 0.075f) * size, sine * -14, 0, 0, size)
                .Paint(moss * (i % 2 == 0 ? 0.85f : 1.1f))
                .Loft(5, Ring(-0.17f - 0.03f * (i % 3), 0.003f), Ring(-0.04f, 0.028f), Ring(0.02f, 0.024f));
        }
        MonsterParts.Eyes(mesh, rig, 0xffc445, 0.046f, 0.142f, 0.084f, 0.017f);
        mesh.Softness = 0;
        foreach (var side in Symmetry.Sides)
        {
            mesh.Bone(Head);
            Twig(mesh, rig[Head] + new Vector3(side * 0.06f, 0.22f, -0.01f) * size, new(side * 0.55f, 1, -0.1f), 0.42f);
        }
    }

    /// <summary>Adds a forked branch with leaves.</summary>
    private static void Twig(FigureBuilder mesh, Vector3 from, Vector3 way, float length)
    {
        way = Vector3.Normalize(way) * length;
        var beside = new Vector3(way.X * 0.9f, way.Y * 0.3f, 0.18f * length);
        mesh.At(from).Paint(bark * 0.9f).Tube(5, [default, way * 0.5f + new Vector3(0, 0, 0.02f), way], [0.024f, 0.016f, 0.003f]);
        mesh.Tube(4, [way * 0.45f, way * 0.55f + beside * 0.5f, way * 0.7f + beside], [0.014f, 0.010f, 0.002f]);
        foreach (var leaf in (ReadOnlySpan<Vector3>)[way, way * 0.7f + beside, way * 0.75f])
            mesh.At(from + leaf, 30, leaf.X * 400).Paint(0x7da03f).Ball(0.040f, 0.014f, 0.030f, 6, 3);
    }
}

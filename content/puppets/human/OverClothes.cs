using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// Belts, vests, coats and bags, worn over a shirt. A belt needs as many sides as a shirt, or the shirt's corners would
/// show through.
/// </summary>
internal static class OverClothes
{
    internal static void Belt(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0);
        var hip = rig[Spine].Y - 0.035f;
        mesh.PatternRepeats = 14;
        mesh.Squareness = 2.4f;
        mesh.Loft(
            16,
            Ring(hip - 0.006f, 0.150f * girth, 0.118f * girth, 0.003f, 0, Accent),
            Ring(hip, 0.163f * girth, 0.131f * girth, 0.003f, 0, Accent, Stitches.Belt),
            Ring(hip + 0.04f, 0.160f * girth, 0.130f * girth, 0.003f, 0, Accent),
            Ring(hip + 0.046f, 0.148f * girth, 0.118f * girth, 0.003f, 0, Accent));
        mesh.PatternRepeats = 6;

        foreach (float shift in new[] { 0f, 0.028f })
        {
            mesh.Tube(4, [
                new(-0.075f * girth - shift, hip + 0.02f, 0.119f * girth),
                new(-0.080f * girth - shift, hip - 0.07f, 0.136f * girth),
                new(-0.085f * girth - shift * 1.3f, hip - 0.17f - shift, 0.146f * girth),
            ], [0.010f, 0.011f, 0.014f], [Accent, Accent, 0xe8c46a],
                0.5f);
        }
    }

    internal static void CoatBelt(FigureBuilder mesh, Rig rig, float girth) =>
        LeatherBelt(mesh, rig, girth * 1.075f);

    internal static void LeatherBelt(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0);
        var hip = rig[Spine].Y - 0.035f;
        mesh.Squareness = 2.4f;
        Paint leather = 0x4a2f1d;
        mesh.Loft(
            16,
            Ring(hip - 0.006f, 0.15f * girth, 0.122f * girth, 0.003f, 0, leather),
            Ring(hip, 0.168f * girth, 0.137f * girth, 0.003f, 0, leather),
            Ring(hip + 0.045f, 0.165f * girth, 0.136f * girth, 0.003f, 0, leather),
            Ring(hip + 0.05f, 0.15f * girth, 0.122f * girth, 0.003f, 0, leather));
        mesh.At(0, hip + 0.022f, 0.141f * girth).Paint(0xd9a441).Box(0.026f, 0.026f, 0.006f);
        mesh.At(0.115f * girth, hip - 0.02f, 0.105f * girth, 0, 40).Paint(0x6b4427).Box(0.035f, 0.04f, 0.02f, 0.8f);
    }

    internal static void Apron(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.62f);
        mesh.At(0, 0, 0);
        mesh.Squareness = 2.2f;
        mesh.PatternRepeats = 12;
        mesh.Panel(16, 0.8f, 0.008f, 0xf4ecd8, Shirts.SarafanRings(rig, girth), 2, 9, 1, 2);
        mesh.PatternRepeats = 6;
    }

    internal static void Vest(FigureBuilder mesh, Rig rig, float girth) => Vest(mesh, rig, girth, Leather, 0xe8dcc0);

    internal static void Vest(FigureBuilder mesh, Rig rig, float girth, Paint leather, Paint fur)
    {
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0);
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        mesh.Squareness = 2.4f;
        mesh.Softness = 0.4f;

        LoftRing[] rings =
        [
            Ring(hip - 0.14f, 0.200f * girth, 0.160f * girth, 0, 0, fur),
            Ring(hip - 0.10f, 0.202f * girth, 0.163f * girth, 0, 0, leather),
            Ring(hip + 0.01f, 0.186f * girth, 0.150f * girth, 0, 0, leather),
            Ring(hip + torso * 0.25f, 0.166f * girth, 0.135f * girth, 0, 0, leather),
            Ring(hip + torso * 0.55f, 0.196f * girth, 0.147f * girth, 0.004f, 0, leather),
            Ring(hip + torso * 0.74f, 0.207f * girth, 0.140f * girth, 0.003f, 0, leather),
            Ring(hip + torso * 0.87f, 0.188f * girth, 0.114f * girth, 0, 0, leather),
            Ring(hip + torso * 0.94f, 0.135f * girth, 0.100f * girth, 0, 0, fur),
            Ring(hip + torso * 1.02f, 0.100f * girth, 0.094f * girth, 0, 0, fur),
        ];
        mesh.Loft(16, rings);
        mesh.Panel(32, 0.985f, 0.012f, fur, rings, 0, 8);
        mesh.Softness = FigureBuilder.Fabric;

        Symmetry.BothSides((side, arm, thigh) =>
            {
                mesh.Bone(arm).At(rig[arm] + new Vector3(-side * 0.006f, 0.0f, 0), 0, 0, side * 10).Paint(fur).Loft(
                    9,
                    Ring(-0.055f, 0.062f * girth, 0.074f * girth),
                    Ring(-0.03f, 0.082f * girth, 0.09f * girth),
                    Ring(0.02f, 0.072f * girth, 0.083f * girth),
                    Ring(0.055f, 0.03f, 0.04f));
            });
    }

    internal static void Coat(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.7f);
        mesh.At(0, 0, 0);
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        mesh.Squareness = 2.4f;
        Paint leather = Leather;
        Paint fur = 0xeadfc4;
        mesh.Softness = 0.4f;

        LoftRing[] rings =
        [
            Ring(hip - 0.40f, 0.240f * girth, 0.21f * girth, 0, 0, fur),
            Ring(hip - 0.345f, 0.236f * girth, 0.207f * girth, 0, 0, leather),
            Ring(hip - 0.05f, 0.198f * girth, 0.162f * girth, 0, 0, leather),
            Ring(hip + torso * 0.25f, 0.170f * girth, 0.137f * girth, 0, 0, leather),
            Ring(hip + torso * 0.55f, 0.198f * girth, 0.148f * girth, 0, 0, leather),
            Ring(hip + torso * 0.74f, 0.209f * girth, 0.142f * girth, 0, 0, leather),
            Ring(hip + torso * 0.87f, 0.190f * girth, 0.116f * girth, 0, 0, leather),
            Ring(hip + torso * 0.93f, 0.140f * girth, 0.108f * girth, 0, 0, fur),
            Ring(hip + torso * 1.05f, 0.105f * girth, 0.10f * girth, 0, 0, fur),
        ];
        mesh.Loft(16, rings);
        mesh.Panel(32, 0.985f, 0.012f, fur, rings, 0, 8);
        Shirts.Sleeves(mesh, rig, girth * 1.1f, Leather, false);
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void Cloak(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Softness = 0;
        mesh.Weights = place =>
            place.Y > rig[Chest].Y
            ? (Chest, Chest, 0f)
            : (Chest, Hips, Maths.SmoothStep(rig[Chest].Y, rig[ThighL].Y, place.Y));
        mesh.At(0, 0, 0);
        var hip = rig[Neck].Y;
        mesh.Squareness = 2.3f;
        Paint fur = Leather;
        var length = rig[Neck].Y - 0.22f;
        var rings = new List<LoftRing>();
        var folds = 9;
        for (var i = 0; i <= folds; i++)
        {
            var share = 1 - i / (float)folds;
            rings.Add(
                Ring(hip - 0.02f - length * share, (0.19f + 0.15f * share) * girth + (i % 2) * 0.022f,
                    (0.10f + 0.07f * share) * girth + (i % 2) * 0.012f, -0.075f - 0.085f * share, 0, fur * (i % 2 == 0 ? 0.82f : 1.05f)));
        }
        rings.Add(Ring(hip + 0.03f, 0.13f * girth, 0.09f, -0.05f));
        mesh.Loft(15, [.. rings]);

        for (var i = 0; i < 11; i++)
        {
            var angle = (i / 10f) * PI * 1.5f - PI * 0.25f + PI;
            mesh.Bone(Chest)
                .At(Cos(angle + PI / 2 + PI / 2) * 0.195f * girth, hip - 0.04f + 0.03f * (i % 2),
                    Sin(angle + PI / 2 + PI / 2) * 0.12f * girth - 0.02f, 0, i * 40, 0).Paint(fur * (0.9f + 0.25f * (i % 2))).Ball(0.075f,
                        0.06f, 0.07f, 6, 4);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void Satchel(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig);
        mesh.At(0, 0, 0).Paint(0x6b4427);
        mesh.Tube(4, [
            new(0.12f, rig[Neck].Y - 0.05f, 0.06f * girth),
            new(0.02f, rig[Chest].Y, 0.150f * girth),
            new(-0.14f * girth, rig[Spine].Y, 0.115f * girth),
        ], [0.014f, 0.014f, 0.014f]);
        mesh.Bone(Hips).At(-0.19f * girth, rig[ThighL].Y + 0.0f, 0.03f, 0, 90, 6).Paint(0x835632).Box(0.085f, 0.07f, 0.032f, 0.92f);
        mesh.At(-0.215f * girth, rig[ThighL].Y + 0.03f, 0.03f, 0, 90, 6).Paint(0x5d3b22).Box(0.088f, 0.04f, 0.018f, 1.02f);
    }

    internal static void Quiver(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Chest).At(-0.03f, rig[Chest].Y + 0.03f, -0.175f * girth, 0, 0, 28).Paint(0x6b4427).Loft(
            8,
            Ring(-0.22f, 0.035f),
            Ring(-0.2f, 0.045f),
            Ring(0.20f, 0.055f, -1, 0, 0, 0xb98a4a),
            Ring(0.225f, 0.055f),
            Ring(0.226f, 0.04f));
        for (var i = 0; i < 4; i++)
        {
            var angle = i * 1.6f;
            mesh.Tube(4, [
                new(Cos(angle) * 0.024f, 0.1f, Sin(angle) * 0.024f),
                new(Cos(angle) * 0.03f, 0.30f, Sin(angle) * 0.03f),
            ], [0.005f, 0.005f], [0xcfae7a]);
            mesh.Paint(i % 2 == 0 ? 0xb5382c : 0xefe6d2).Tube(4, [
                new(Cos(angle) * 0.03f, 0.27f, Sin(angle) * 0.03f),
                new(Cos(angle) * 0.032f, 0.34f, Sin(angle) * 0.032f),
            ], [0.018f, 0.012f], default,
                0.3f);
        }
    }

    internal static void Beads(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Chest);
        for (var i = 0; i < 13; i++)
        {
            var angle = (i / 12f) * PI * 1.1f - PI * 0.05f;
            mesh.At(Cos(angle) * 0.085f, rig[Neck].Y - 0.035f - Sin(angle) * 0.05f, 0.045f + Sin(angle) * 0.082f * girth)
                .Paint(i % 3 == 1 ? 0xe0b04a : 0xb5281f).Ball(0.0125f, 0.0125f, 0.0125f, 6, 4);
        }
    }

}

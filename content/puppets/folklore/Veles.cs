using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Pieces of Veles, the lord of the forest.</summary>
internal static class Veles
{
    private static readonly Paint Bone = 0xe8dec2;

    private static readonly Paint Gold = 0xe0b04a;

    internal static void VelesHead(FigureBuilder mesh, Rig rig, float girth)
    {
        GlowingEyes(mesh, rig, 0x9dffb0);
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair * 0.9f);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.012f, 0.168f, 0.118f),
                new(side * 0.045f, 0.186f, 0.112f),
                new(side * 0.086f, 0.196f, 0.085f),
            ], [0.012f, 0.014f, 0.004f]);
            var horn = new Vector3[]
            {
                new(side * 0.06f, 0.235f, 0.0f),
                new(side * 0.14f, 0.262f, -0.01f),
                new(side * 0.215f, 0.30f, 0.0f),
                new(side * 0.255f, 0.375f, 0.025f),
                new(side * 0.250f, 0.46f, 0.055f),
                new(side * 0.222f, 0.53f, 0.08f),
            };
            Paint dark = 0x5a4a3a;
            Paint light = 0x8c7a5e;
            mesh.Tube(
                7,
                horn,
                [0.046f, 0.042f, 0.036f, 0.028f, 0.018f, 0.004f], [dark, dark * 1.15f, light, light * 1.2f, Bone, Bone]);
        }
        mesh.Paint(Hair);

        mesh.At(rig[Head] + new Vector3(0, 0.215f, 0.0f) * rig.HeadScale, -5, 0, 0, rig.HeadScale).Paint(Gold).Loft(
            12,
            Ring(-0.012f, 0.106f, 0.112f),
            Ring(-0.012f, 0.115f, 0.121f),
            Ring(0.012f, 0.113f, 0.119f),
            Ring(0.012f, 0.10f, 0.105f));
        mesh.At(rig[Head] + new Vector3(0, 0.222f, 0.122f) * rig.HeadScale, 0, 0, 45, rig.HeadScale).Paint(((Paint)0x9dffb0).Glowing())
            .Box(0.012f, 0.012f, 0.006f);
    }

    internal static void Robe(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Weights = Weighting.Torso(rig, 0.6f);
        mesh.At(0, 0, 0).Paint(Cloth);
        mesh.Squareness = 2.3f;
        mesh.PatternRepeats = 14;
        var hip = rig[ThighL].Y;
        var torso = rig[Neck].Y - hip;
        var length = rig.LegLength * 0.97f;
        mesh.Loft(
            16,
            Ring(hip - length, 0.27f * girth, 0.25f * girth, 0, 0, Cloth, Stitches.Stars),
            Ring(hip - length + 0.10f, 0.262f * girth, 0.242f * girth, 0, 0, Cloth),
            Ring(hip - length * 0.5f, 0.225f * girth, 0.195f * girth),
            Ring(hip, 0.182f * girth, 0.145f * girth),
            Ring(rig[Spine].Y, 0.155f * girth, 0.122f * girth),
            Ring(hip + torso * 0.58f, 0.188f * girth, 0.136f * girth, 0.006f),
            Ring(hip + torso * 0.76f, 0.198f * girth, 0.128f * girth, 0.003f),
            Ring(hip + torso * 0.88f, 0.175f * girth, 0.102f * girth),
            Ring(hip + torso * 0.97f, 0.085f * rig.HeadScale, 0.078f * rig.HeadScale));
        mesh.PatternRepeats = 6;
    }

    internal static void BoneNecklace(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Chest);
        for (var i = 0; i < 9; i++)
        {
            var angle = (i / 8f) * PI;
            mesh.At(Cos(angle) * 0.13f * girth, rig[Neck].Y - 0.07f - Sin(angle) * 0.10f, 0.03f + Sin(angle) * 0.125f * girth, 0, 0,
                -Cos(angle) * 50).Paint(Bone * (i % 2 == 0 ? 1 : 0.9f)).Loft(5, Ring(-0.045f, 0.003f), Ring(0.0f, 0.012f), Ring(0.02f,
                    0.010f));
        }
    }

    internal static void Staff(FigureBuilder mesh, Rig rig, float girth)
    {
        var grip = rig[ItemR];
        mesh.Bone(ItemR).At(grip).Paint(0x5d4630).Tube(7, [
            new(0, 0, -1.15f),
            new(0.012f, 0.01f, -0.7f),
            new(-0.008f, -0.006f, -0.2f),
            new(0.01f, 0.006f, 0.35f),
            new(0, 0, 0.78f),
        ], [0.020f, 0.024f, 0.022f, 0.026f, 0.030f]);

        for (var i = 0; i < 4; i++)
        {
            var angle = i * PI / 2 + 0.4f;
            mesh.Tube(5, [
                new(0, 0, 0.74f),
                new(Cos(angle) * 0.075f, Sin(angle) * 0.075f, 0.84f),
                new(Cos(angle) * 0.085f, Sin(angle) * 0.085f, 0.95f),
                new(Cos(angle) * 0.035f, Sin(angle) * 0.035f, 1.05f),
            ], [0.016f, 0.017f, 0.013f, 0.003f]);
        }
        mesh.At(grip + new Vector3(0, 0, 0.90f), 90).Paint(((Paint)0x8dfba4).Glowing())
            .Loft(6, Ring(-0.065f, 0.005f), Ring(-0.01f, 0.040f), Ring(0.065f, 0.005f));
    }

    internal static void MossyBeard(FigureBuilder mesh, Rig rig, float girth)
    {
        Beards.LongBeard(mesh, rig, girth);
        mesh.Weights = grip => (Head, Jaw, 0.9f);
        foreach (float side in new[] { 1f, -1f, 0f })
        {
            for (var i = 0; i < 6; i++)
            {
                var share = i / 5f;
                var place = new Vector3(
                    side * (0.055f - 0.02f * share), -0.02f - share * 0.30f, 0.105f - 0.02f * Abs(side) + 0.01f * share);
                mesh.At(rig[Head] + place * rig.HeadScale, 0, 0, i % 2 == 0 ? 20 : -20, rig.HeadScale)
                    .Paint(i == 5 ? Gold : Hair * (i % 2 == 0 ? 1.12f : 0.95f))
                    .Ball(0.022f - 0.007f * share, 0.030f, 0.020f - 0.006f * share, 6, 4);
            }
        }
    }

    internal static void GlowingEyes(FigureBuilder mesh, Rig rig, int colour, float size = 1)
    {
        foreach (var side in Symmetry.Sides)
        {
            var eye = rig[Head] + new Vector3(side * 0.041f, 0.142f, 0.094f) * rig.HeadScale;
            mesh.Bone(Head).At(eye, 0, side * 12, 0, rig.HeadScale * size).Paint(0x14110f).Ball(0.027f, 0.020f, 0.016f, 9, 5);
            mesh.At(eye + new Vector3(0, 0, 0.010f) * rig.HeadScale, 0, 0, 0, rig.HeadScale * size).Paint(((Paint)colour).Glowing())
                .Ball(0.0125f, 0.0125f, 0.010f, 8, 5);
        }
    }
}

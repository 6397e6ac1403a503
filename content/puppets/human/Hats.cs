using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Hats, kerchiefs and wreaths.</summary>
internal static class Hats
{
    internal static void FurHat(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], -6, 0, 0, rig.HeadScale);
        mesh.Softness = 0.1f;
        mesh.Squareness = 2.2f;
        Paint felt = 0x6d4a30;
        mesh.Loft(
            12,
            Ring(0.185f, 0.112f, 0.118f, -0.004f, 0, felt),
            Ring(0.190f, 0.134f, 0.140f, -0.004f, 0, felt),
            Ring(0.215f, 0.142f, 0.148f, -0.004f, 0, felt * 1.2f),
            Ring(0.240f, 0.136f, 0.142f, -0.004f, 0, felt),
            Ring(0.247f, 0.115f, 0.12f, -0.004f, 0, SecondCloth),
            Ring(0.30f, 0.108f, 0.112f, -0.006f, 0, SecondCloth),
            Ring(0.345f, 0.07f, 0.074f, -0.012f, 0, SecondCloth * 0.95f),
            Ring(0.36f, 0.02f, 0.02f, -0.014f, 0, SecondCloth));
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void FeltHat(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], -7, 0, 0, rig.HeadScale);
        mesh.Squareness = 2.35f;
        Paint felt = 0xcbb894;
        mesh.Loft(
            14,
            Ring(0.198f, 0.115f, 0.120f, -0.004f, 0, felt * 0.75f),
            Ring(0.194f, 0.170f, 0.176f, -0.002f, 0, felt),
            Ring(0.206f, 0.168f, 0.174f, -0.002f, 0, felt),
            Ring(0.210f, 0.124f, 0.131f, -0.004f, 0, Accent),
            Ring(0.234f, 0.121f, 0.128f, -0.004f, 0, felt),
            Ring(0.315f, 0.096f, 0.102f, -0.008f, 0, felt),
            Ring(0.332f, 0.06f, 0.06f, -0.008f, 0, felt));
    }

    internal static void Kerchief(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale);
        mesh.Squareness = 2.2f;
        mesh.PatternRepeats = 12;
        Paint cloth = Accent;
        mesh.Paint(cloth);
        mesh.Loft(
            14,
            Ring(0.085f, 0.123f, 0.105f, -0.025f, 0, cloth, 0, 1.05f),
            Ring(0.13f, 0.127f, 0.116f, -0.018f, 0, cloth, 0, 0.75f),
            Ring(0.185f, 0.120f, 0.124f, -0.008f, 0, cloth, Stitches.Zigzag, 0.25f),
            Ring(0.225f, 0.108f, 0.113f, -0.006f, 0, cloth, 0, 0.1f),
            Ring(0.262f, 0.075f, 0.08f, -0.012f, 0, cloth),
            Ring(0.280f, 0.03f, 0.03f, -0.014f, 0, cloth));
        mesh.PatternRepeats = 6;

        mesh.Tube(5, [
            new(0.112f, 0.125f, 0.004f),
            new(0.101f, 0.070f, 0.018f),
            new(0.066f, 0.010f, 0.062f),
            new(0, -0.014f, 0.088f),
            new(-0.066f, 0.010f, 0.062f),
            new(-0.101f, 0.070f, 0.018f),
            new(-0.112f, 0.125f, 0.004f),
        ], [0.018f, 0.024f, 0.022f, 0.020f, 0.022f, 0.024f, 0.018f]);
        mesh.Tube(4, [new(0, -0.01f, 0.09f), new(0.03f, -0.05f, 0.115f), new(0.05f, -0.085f, 0.12f)], [0.012f, 0.02f, 0.024f], default,
            0.4f);
        mesh.Tube(4, [new(0, -0.01f, 0.09f), new(-0.02f, -0.055f, 0.115f), new(-0.03f, -0.09f, 0.12f)], [0.012f, 0.02f, 0.024f], default,
            0.4f);
    }

    internal static void Wreath(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head);
        for (var i = 0; i < 14; i++)
        {
            var angle = i / 14f * Tau;
            var place =
                rig[Head] + new Vector3(Cos(angle) * 0.112f, 0.232f, Sin(angle) * 0.118f - 0.006f) * rig.HeadScale;
            var hex = new int[] { 0xd8342a, 0x5d8a3a, 0xf2efe2, 0x5d8a3a, 0x4a78c2, 0x5d8a3a, 0xf0c33c }[i % 7];
            mesh.At(place, 0, i * 33, 0, rig.HeadScale).Paint(hex).Ball(0.024f, 0.021f, 0.024f, 6, 4);
            if (i % 2 == 0)
            {
                mesh.At(place + new Vector3(Cos(angle), 0.3f, Sin(angle)) * 0.018f).Paint(0xf4cf55).Ball(0.010f, 0.010f, 0.010f, 5, 3);
            }
        }
    }

    internal static void Kokoshnik(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head] + new Vector3(0, 0.205f, 0.03f) * rig.HeadScale, -14, 0, 0, rig.HeadScale);
        mesh.PatternRepeats = 10;
        mesh.AlongZ = true;
        mesh.Squareness = 1.9f;
        mesh.Loft(
            16,
            Ring(-0.012f, 0.125f, 0.115f, 0.03f, 0, Accent),
            Ring(0.0f, 0.137f, 0.127f, 0.03f, 0, 0xe0b04a),
            Ring(0.016f, 0.130f, 0.119f, 0.03f, 0, Accent, Stitches.Stars),
            Ring(0.018f, 0.085f, 0.075f, 0.03f, 0, 0xe0b04a),
            Ring(0.021f, 0.075f, 0.065f, 0.03f, 0, Accent));
        mesh.AlongZ = false;
        mesh.Squareness = 2.4f;
        mesh.PatternRepeats = 6;
    }

}

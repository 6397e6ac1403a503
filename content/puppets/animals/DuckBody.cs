using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Builds the body of a drake, with a green head and a white collar.</summary>
internal static class DuckBody
{
    internal static void Build(FigureBuilder mesh, Rig rig)
    {
        var hip = rig[Hips].Y;
        mesh.Weights = place => (Hips, Chest, Maths.SmoothStep(-0.05f, 0.06f, place.Z));
        var (body, light, dark) = (Skin, Cloth, Leather);

        mesh.AlongZ = true;
        mesh.At(0, 0, 0);
        mesh.PatternRepeats = 8;
        mesh.Loft(
            12,
            Ring(-0.19f, 0.03f, 0.018f, hip + 0.055f, 0, light),
            Ring(-0.13f, 0.070f, 0.050f, hip + 0.025f, 0, dark),
            Ring(-0.05f, 0.095f, 0.078f, hip + 0.0f, 0, body),
            Ring(0.05f, 0.10f, 0.085f, hip + 0.0f, 0, body),
            Ring(0.12f, 0.075f, 0.070f, hip + 0.015f, 0, 0x6b3a26),
            Ring(0.165f, 0.035f, 0.04f, hip + 0.03f, 0, 0x6b3a26));
        mesh.AlongZ = false;

        mesh.Weights = place => (Chest, Head, Maths.SmoothStep(hip + 0.03f, hip + 0.16f, place.Y));
        mesh.Tube(9, [
            new(0, hip + 0.02f, 0.10f),
            new(0, hip + 0.085f, 0.150f),
            new(0, hip + 0.11f, 0.155f),
            new(0, hip + 0.122f, 0.156f),
            new(0, hip + 0.18f, 0.165f),
        ], [0.055f, 0.036f, 0.033f, 0.034f, 0.034f], [0x6b3a26, 0x6b3a26, 0xf4f0e6, Hair, Hair]);
        mesh.Bone(Head).At(rig[Head]).Paint(Hair).Ball(0.043f, 0.043f, 0.052f, 10, 7);
        mesh.AlongZ = true;
        mesh.Loft(
            8,
            Ring(0.025f, 0.020f, 0.018f, -0.006f, 0, 0xe3a832),
            Ring(0.06f, 0.019f, 0.010f, -0.012f, 0, 0xe3a832),
            Ring(0.098f, 0.021f, 0.006f, -0.014f, 0, 0xe3a832),
            Ring(0.108f, 0.012f, 0.004f, -0.014f, 0, 0xb97f20));
        mesh.AlongZ = false;
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.035f, 0.012f, 0.020f)).Paint(0x120d0a).Ball(0.0085f, 0.0095f, 0.0085f, 7, 4);
            mesh.At(rig[Head] + new Vector3(side * 0.042f, 0.016f, 0.024f)).Paint(((Paint)0xffffff).Glowing())
                .Ball(0.0025f, 0.0025f, 0.002f, 5, 3);
        }

        mesh.Bone(Tail).At(rig[Tail]).Paint(light).Loft(5, Ring(-0.01f, 0.02f));
        mesh.At(rig[Tail] + new Vector3(0, 0.01f, -0.01f)).Paint(0x1d1a1a)
            .Tube(5, [new(0, 0, 0), new(0, 0.03f, -0.035f), new(0, 0.055f, -0.02f)], [0.014f, 0.012f, 0.003f]);
    }
}

using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Common hairstyles. <see cref="MoreHair"/> holds those of tales.</summary>
internal static class Hairstyles
{
    internal static void Bowl(FigureBuilder mesh, Rig rig, float girth)
    {
        HairCap(mesh, rig, 0.155f, 0.55f, 1.09f, 0.012f);
        Locks(mesh, 0.042f, 1);
        for (var i = -3; i <= 3; i++)
        {
            mesh.Tube(5, [
                new(i * 0.024f, 0.262f, 0.055f),
                new(i * 0.029f, 0.228f, 0.106f - Abs(i) * 0.005f),
                new(i * 0.031f, 0.186f + (i & 1) * 0.008f, 0.113f - i * i * 0.0035f),
            ], [0.02f, 0.021f, 0.008f]);
        }
    }

    internal static void Crop(FigureBuilder mesh, Rig rig, float girth)
    {
        HairCap(mesh, rig, 0.180f, 0.75f, 1.055f, 0.006f);
        Locks(mesh, 0.062f, 0.93f);
        mesh.Tube(6, [
            new(-0.07f, 0.235f, 0.072f),
            new(-0.02f, 0.262f, 0.085f),
            new(0.05f, 0.255f, 0.076f),
            new(0.085f, 0.225f, 0.05f),
        ], [0.016f, 0.030f, 0.027f, 0.01f]);
    }

    internal static void Long(FigureBuilder mesh, Rig rig, float girth)
    {
        HairCap(mesh, rig, 0.155f, 0.62f, 1.09f, 0.012f);
        mesh.Weights = place => (Head, Chest, 0.45f * Maths.SmoothStep(rig[Head].Y + 0.06f, rig[Head].Y - 0.12f, place.Y));
        for (var i = 0; i < 9; i++)
        {
            var angle = PI + (i / 8f) * PI;
            var length = 0.14f + 0.02f * ((i * 7) % 3);
            var cosine = Cos(angle);
            var sine = Sin(angle);
            mesh.Tube(5, [
                new(cosine * 0.090f, 0.21f, sine * 0.095f - 0.005f),
                new(cosine * 0.112f, 0.10f, sine * 0.112f - 0.006f),
                new(cosine * 0.118f, -0.01f, sine * 0.112f - 0.01f),
                new(cosine * 0.112f, -length * 0.75f, sine * 0.10f - 0.018f),
            ], [0.030f, 0.033f, 0.030f, 0.008f], [Hair * (i % 2 == 0 ? 1 : 0.9f)]);
        }
        mesh.Bone(Head);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(side * 0.0f, 0.268f, 0.045f),
                new(side * 0.045f, 0.250f, 0.085f),
                new(side * 0.088f, 0.205f, 0.075f),
                new(side * 0.108f, 0.15f, 0.03f),
            ], [0.018f, 0.024f, 0.020f, 0.012f]);
        }
    }

    internal static void Braid(FigureBuilder mesh, Rig rig, float girth)
    {
        HairCap(mesh, rig, 0.150f, 0.62f, 1.085f, 0.010f);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(5, [
                new(0, 0.270f, 0.05f),
                new(side * 0.045f, 0.250f, 0.088f),
                new(side * 0.088f, 0.205f, 0.078f),
                new(side * 0.108f, 0.14f, 0.025f),
                new(side * 0.105f, 0.10f, -0.03f),
            ], [0.016f, 0.023f, 0.021f, 0.016f, 0.01f]);
        }

        mesh.Weights = place => (Head, Chest, Maths.SmoothStep(rig[Head].Y + 0.06f, rig[Head].Y - 0.10f, place.Y) * 0.95f);
        for (var i = 0; i < 9; i++)
        {
            var share = i / 8f;
            var place = new Vector3(
                0.075f + 0.055f * Sin(share * 1.6f),
                0.045f - share * 0.36f,
                0.185f * Sin(Min(1, share * 1.7f) * PI / 2) - 0.055f);
            mesh.At(rig[Head] + place, 0, 0, i % 2 == 0 ? 22 : -22).Paint(i == 8 ? Accent : Hair * (i % 2 == 0 ? 1 : 0.88f))
                .Ball(0.030f - 0.010f * share, 0.030f, 0.027f - 0.008f * share, 6, 4);
        }
        mesh.At(rig[Head] + new Vector3(0.13f, -0.37f, 0.13f)).Paint(Accent)
            .Loft(6, Ring(-0.05f, 0.02f), Ring(0, 0.011f), Ring(0.02f, 0.014f));
    }

    internal static void Forelock(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair);
        mesh.Tube(6, [
            new(0.0f, 0.262f, -0.02f),
            new(0.02f, 0.288f, 0.02f),
            new(0.06f, 0.285f, 0.05f),
            new(0.105f, 0.235f, 0.055f),
            new(0.125f, 0.17f, 0.045f),
            new(0.12f, 0.12f, 0.04f),
        ], [0.026f, 0.026f, 0.022f, 0.018f, 0.013f, 0.004f]);
    }

    /// <summary>Adds hair down the back of the head, between the ears. Players mostly see their own figure from behind.</summary>
    /// <param name="low">Height of the tips above the joint of the head, in metres.</param>
    private static void Locks(FigureBuilder mesh, float low, float size)
    {
        mesh.PanelsBelow = true;
        mesh.Panel(14, 0.1f, 0.012f, Hair * 0.94f, [
            Ring(low + 0.012f, 0.078f * size, 0.087f * size, -0.006f),
            Ring(0.105f, 0.100f * size, 0.107f * size, -0.004f),
            Ring(0.160f, 0.104f * size, 0.110f * size, -0.003f),
            Ring(0.190f, 0.103f * size, 0.110f * size, -0.004f),
            Ring(0.225f, 0.092f * size, 0.099f * size, -0.006f),
        ], 0, 4);
        mesh.PanelsBelow = false;
        for (var i = 0; i < 8; i++)
        {
            var (sine, cosine) = SinCos(PI * (1.08f + i / 7f * 0.84f));
            var (shade, end) = (i % 2 == 0 ? 1 : 0.93f, low + (i * 5 % 3) * 0.007f);
            mesh.Tube(5, [
                new(cosine * 0.070f, 0.262f, sine * 0.075f - 0.012f),
                new(cosine * 0.109f * size, 0.190f, sine * 0.115f * size - 0.008f),
                new(cosine * 0.112f * size, 0.155f, sine * 0.118f * size - 0.007f),
                new(cosine * 0.107f * size, 0.105f, sine * 0.113f * size - 0.006f),
                new(cosine * 0.081f * size, end, sine * 0.090f * size - 0.004f),
            ], [0.012f, 0.021f, 0.022f, 0.021f, 0.010f], [Hair * shade]);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    internal static void HairCap(FigureBuilder mesh, Rig rig, float edge, float tilt, float size, float lift)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair);
        mesh.Softness = 0.25f;
        mesh.Squareness = 2.25f;
        mesh.Loft(
            13,
            Ring(edge - 0.004f, 0.095f, 0.100f, -0.006f, 0, Hair, 0, tilt),
            Ring(edge, 0.106f * size, 0.111f * size, -0.008f, 0, Hair, 0, tilt),
            Ring(edge + 0.035f, 0.105f * size, 0.110f * size, -0.007f, 0, Hair * 0.95f, 0, tilt * 0.6f),
            Ring(0.232f, 0.098f * size, 0.105f * size, -0.010f, 0, Hair, 0, 0.05f),
            Ring(0.264f, 0.073f * size, 0.082f * size, -0.013f),
            Ring(0.284f + lift, 0.034f, 0.036f, -0.014f));
        mesh.Softness = FigureBuilder.Fabric;
    }
}

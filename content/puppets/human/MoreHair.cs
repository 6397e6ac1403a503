using System.Numerics;
using static System.MathF;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.Paint;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Hairstyles of heroes, northmen, minstrels and river spirits from tales.</summary>
internal static class MoreHair
{
    /// <summary>Thick curls down to the neck.</summary>
    internal static void CurlyHair(FigureBuilder mesh, Rig rig, float girth)
    {
        Hairstyles.HairCap(mesh, rig, 0.150f, 0.6f, 1.06f, 0.004f);
        mesh.Softness = 0.1f;
        for (var i = 0; i < 64; i++)
        {
            // The curls are spread evenly over a sphere, like the seeds of a sunflower. The face stays free.
            var height = 1 - i / 40f;
            var (sine, cosine) = SinCos(i * 2.39996f);
            var around = Sqrt(Max(0, 1 - height * height));
            var place = new Vector3(cosine * around * 0.106f, 0.158f + height * 0.112f, sine * around * 0.110f - 0.010f);
            if (place.Y < 0.195f + 0.9f * Min(place.Z, 0.02f) * (place.Z > 0 ? 1 : 1.2f) || place.Z > 0.02f && place.Y < 0.205f)
                continue;
            mesh.At(rig[Head] + place * rig.HeadScale, i * 31, i * 47, 0, rig.HeadScale).Paint(Hair * (i % 3 == 0 ? 0.88f : 1))
                .Ball(0.027f, 0.026f, 0.027f, 6, 4);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Shaven sides and a long plait from the crown.</summary>
    internal static void NorthmansPlait(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(Hair);
        mesh.Softness = 0.2f;
        mesh.Tube(8, [
            new(0, 0.232f, 0.092f),
            new(0, 0.276f, 0.050f),
            new(0, 0.290f, -0.010f),
            new(0, 0.265f, -0.075f),
            new(0, 0.215f, -0.112f),
        ], [0.030f, 0.052f, 0.058f, 0.052f, 0.030f]);
        mesh.Weights = Weighting.Between(Head, Chest, rig[Head].Y + 0.12f, rig[Head].Y - 0.12f, 0.9f);
        for (var i = 0; i < 8; i++)
            mesh.At(rig[Head] + new Vector3(0.008f * (i % 2 * 2 - 1), 0.215f - i * 0.046f,
                -0.128f - 0.012f * Sin(i * 0.5f)) * rig.HeadScale, 0, 0, i % 2 == 0 ? 24 : -24, rig.HeadScale)
                .Paint(i == 7 ? Accent : Hair * (i % 2 == 0 ? 1 : 0.86f)).Ball(0.028f - 0.0015f * i, 0.030f, 0.024f - 0.001f * i, 6, 4);
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Hair of even length all round, down to the jaw.</summary>
    internal static void PageBoy(FigureBuilder mesh, Rig rig, float girth)
    {
        Hairstyles.HairCap(mesh, rig, 0.160f, 0.5f, 1.10f, 0.010f);
        for (var i = 0; i < 13; i++)
        {
            var angle = (-0.08f + i / 12f * 1.16f) * PI + PI;
            var (sine, cosine) = SinCos(angle);
            mesh.Tube(5, [
                new(cosine * 0.094f, 0.215f, sine * 0.098f - 0.006f),
                new(cosine * 0.116f, 0.120f, sine * 0.116f - 0.006f),
                new(cosine * 0.122f, 0.030f, sine * 0.120f - 0.008f),
                new(cosine * 0.106f, 0.006f, sine * 0.106f - 0.008f),
            ], [0.026f, 0.030f, 0.028f, 0.014f], [Hair * (i % 2 == 0 ? 1 : 0.92f)]);
        }
        for (var i = -3; i <= 3; i++)
            mesh.Tube(5,
                [new(i * 0.022f, 0.262f, 0.060f), new(i * 0.027f, 0.225f, 0.108f - i * i * 0.002f),
                    new(i * 0.028f, 0.196f, 0.112f - i * i * 0.0032f)], [0.018f, 0.019f, 0.009f]);
    }

    /// <summary>A stiff crest from brow to neck.</summary>
    internal static void Crest(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head);
        mesh.Softness = 0;
        for (var i = 0; i < 11; i++)
        {
            var angle = (0.16f + i / 10f * 0.92f) * PI;
            var (sine, cosine) = SinCos(angle);
            var from = new Vector3(0, 0.150f + sine * 0.108f, cosine * 0.096f - 0.008f);
            var to = new Vector3(0, 0.150f + sine * 0.192f, cosine * 0.178f - 0.012f);
            mesh.At(rig[Head], scale: rig.HeadScale).Paint(Hair * (i % 2 == 0 ? 1 : 0.85f))
                .Tube(5, [from, (from + to) / 2, to], [0.028f, 0.026f, 0.008f]);
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Loose, wet hair down to the waist, with a few leaves of water lilies.</summary>
    internal static void RiverHair(FigureBuilder mesh, Rig rig, float girth)
    {
        Hairstyles.HairCap(mesh, rig, 0.152f, 0.62f, 1.09f, 0.012f);
        mesh.Weights = Weighting.Between(Head, Chest, rig[Head].Y + 0.06f, rig[Head].Y - 0.14f, 0.95f);
        for (var i = 0; i < 11; i++)
        {
            var (sine, cosine) = SinCos(PI + i / 10f * PI);
            var (length, wave) = (0.42f + 0.05f * (i * 7 % 3), 0.014f * (i % 2 * 2 - 1));
            mesh.Tube(5, [
                new(cosine * 0.090f, 0.210f, sine * 0.095f - 0.005f),
                new(cosine * 0.114f + wave, 0.080f, sine * 0.114f - 0.008f),
                new(cosine * 0.128f - wave, -0.080f, sine * 0.120f - 0.030f),
                new(cosine * 0.132f + wave, -0.240f, sine * 0.112f - 0.042f),
                new(cosine * 0.120f, -length, sine * 0.100f - 0.040f),
            ], [0.030f, 0.033f, 0.032f, 0.026f, 0.006f], [Hair * (i % 2 == 0 ? 1 : 0.88f)]);
        }
        mesh.Bone(Head);
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head], scale: rig.HeadScale).Paint(Hair)
                .Tube(5,
                    [new(0, 0.268f, 0.045f), new(side * 0.045f, 0.250f, 0.085f), new(side * 0.088f, 0.205f, 0.075f),
                        new(side * 0.108f, 0.150f, 0.030f)], [0.018f, 0.024f, 0.020f, 0.012f]);
            mesh.At(rig[Head] + new Vector3(side * 0.092f, 0.225f, 0.050f) * rig.HeadScale, 30, side * 50)
                .Paint(side > 0 ? 0xf3e6ee : 0x5d8a3a).Ball(0.026f, 0.012f, 0.026f, 7, 3);
        }
    }
}

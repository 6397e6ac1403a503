using System.Numerics;
using static Drelan.Engine.Bones;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Helmets made of trophies, and glasses.</summary>
internal static class Helmets
{
    /// <summary>A leather cap with the antlers of a stag.</summary>
    internal static void DeerHelmet(FigureBuilder mesh, Rig rig, float girth)
    {
        Cap(mesh, rig, 0x7c5433, 0x5a3b24);
        mesh.At(rig[Head], scale: rig.HeadScale).Paint(0xcdb48a);
        foreach (var side in Symmetry.Sides)
        {
            mesh.Tube(6, [
                new(side * 0.070f, 0.270f, 0.010f),
                new(side * 0.120f, 0.350f, -0.010f),
                new(side * 0.185f, 0.430f, 0.000f),
                new(side * 0.190f, 0.530f, 0.050f),
            ], [0.020f, 0.016f, 0.013f, 0.003f]);
            Tine(mesh, new(side * 0.115f, 0.345f, -0.008f), new(side * 0.110f, 0.405f, 0.075f), 0.012f);
            Tine(mesh, new(side * 0.165f, 0.405f, -0.004f), new(side * 0.255f, 0.455f, 0.020f), 0.011f);
            Tine(mesh, new(side * 0.188f, 0.470f, 0.018f), new(side * 0.130f, 0.540f, 0.000f), 0.010f);
        }
    }

    /// <summary>The grey head of a wolf, worn like a hood.</summary>
    internal static void WolfHelmet(FigureBuilder mesh, Rig rig, float girth)
    {
        Paint fur = 0x77797e;
        Paint light = 0xb4b5b6;
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(fur);
        mesh.Softness = 0;
        mesh.Loft(
            12,
            Ring(0.02f, 0.126f, 0.118f, -0.045f, 0, light, 0, 0.9f),
            Ring(0.08f, 0.138f, 0.132f, -0.030f, 0, fur, 0, 0.9f),
            Ring(0.165f, 0.134f, 0.138f, -0.012f, 0, fur * 0.92f, 0, 0.45f),
            Ring(0.240f, 0.118f, 0.126f, -0.006f, 0, fur, 0, 0.15f),
            Ring(0.295f, 0.078f, 0.088f, -0.008f, 0, fur * 1.05f),
            Ring(0.312f, 0.030f, 0.034f, -0.008f));

        // The muzzle juts out above the brow.
        mesh.AlongZ = true;
        mesh.Loft(
            8,
            Ring(0.060f, 0.078f, 0.048f, 0.246f, 0, fur),
            Ring(0.130f, 0.060f, 0.040f, 0.240f, 0, fur * 1.04f),
            Ring(0.195f, 0.040f, 0.028f, 0.226f, 0, light),
            Ring(0.225f, 0.026f, 0.020f, 0.224f, 0, 0x1d1a1a));
        mesh.AlongZ = false;
        foreach (var side in Symmetry.Sides)
        {
            mesh.At(rig[Head] + new Vector3(side * 0.072f, 0.292f, 0.000f) * rig.HeadScale, -8, 0, side * -14, rig.HeadScale)
                .Paint(fur * 0.85f)
                .Loft(5, Ring(-0.02f, 0.036f, 0.018f), Ring(0.03f, 0.030f, 0.014f), Ring(0.092f, 0.003f, 0.003f));
            mesh.At(rig[Head] + new Vector3(side * 0.048f, 0.272f, 0.108f) * rig.HeadScale, scale: rig.HeadScale).Paint(0xe0b13c)
                .Ball(0.010f, 0.008f, 0.008f, 6, 4);
            mesh.At(rig[Head] + new Vector3(side * 0.026f, 0.198f, 0.190f) * rig.HeadScale, 180, scale: rig.HeadScale).Paint(0xf2ead6)
                .Loft(4, Ring(0, 0.006f), Ring(0.034f, 0.001f));
        }
        mesh.Softness = FigureBuilder.Fabric;
    }

    /// <summary>Two round glasses in a leather band.</summary>
    internal static void Goggles(FigureBuilder mesh, Rig rig, float girth)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(0x5a3b24);
        mesh.Loft(14, Ring(0.126f, 0.108f, 0.113f), Ring(0.130f, 0.112f, 0.117f), Ring(0.156f, 0.112f, 0.117f),
            Ring(0.160f, 0.106f, 0.111f));
        Lenses(mesh, rig, 0.033f, 0.008f, 0xb98a3f, 0x9fd0d8);
    }

    internal static void RoundGlasses(FigureBuilder mesh, Rig rig, float girth)
    {
        Lenses(mesh, rig, 0.034f, 0.0038f, 0x2c2622, null);
        Temples(mesh, rig, 0x2c2622);
    }

    internal static void ScribesGlasses(FigureBuilder mesh, Rig rig, float girth)
    {
        Lenses(mesh, rig, 0.029f, 0.0034f, 0xd2a23f, null);
        Temples(mesh, rig, 0xd2a23f);
    }

    private static void Cap(FigureBuilder mesh, Rig rig, Paint leather, Paint rim)
    {
        mesh.Bone(Head).At(rig[Head], scale: rig.HeadScale).Paint(leather);
        mesh.Squareness = 2.2f;
        mesh.Loft(
            13,
            Ring(0.120f, 0.116f, 0.108f, -0.020f, 0, rim, 0, 0.62f),
            Ring(0.130f, 0.126f, 0.122f, -0.018f, 0, rim, 0, 0.62f),
            Ring(0.170f, 0.126f, 0.128f, -0.012f, 0, leather, 0, 0.42f),
            Ring(0.232f, 0.112f, 0.118f, -0.008f, 0, leather * 1.08f, 0, 0.12f),
            Ring(0.282f, 0.074f, 0.080f, -0.010f, 0, leather),
            Ring(0.300f, 0.030f, 0.032f, -0.012f, 0, leather));
    }

    private static void Tine(FigureBuilder mesh, Vector3 from, Vector3 to, float thick) =>
        mesh.Tube(5, [from, (from + to) / 2 + new Vector3(0, 0.006f, 0), to], [thick, thick * 0.8f, 0.002f]);

    private static void Lenses(FigureBuilder mesh, Rig rig, float radius, float wire, Paint frame, Paint? glass)
    {
        Span<Vector3> points = stackalloc Vector3[13];
        Span<float> radii = stackalloc float[13];
        radii.Fill(wire);
        mesh.Softness = 0.8f;
        foreach (var side in Symmetry.Sides)
        {
            mesh.Bone(Head).At(rig[Head] + new Vector3(side * 0.043f, 0.140f, 0.119f) * rig.HeadScale, 0, side * 12, 0, rig.HeadScale)
                .Paint(frame);
            for (var i = 0; i < points.Length; i++)
            {
                var (sine, cosine) = MathF.SinCos(i / 12f * MathF.Tau);
                points[i] = new(cosine * radius, sine * radius, 0);
            }
            mesh.Tube(4, points, radii);
            if (glass is { } paint)
                mesh.Paint(paint).Ball(radius, radius, 0.008f, 10, 4);
        }
        mesh.At(rig[Head], scale: rig.HeadScale).Paint(frame)
            .Tube(4, [new(-0.012f, 0.144f, 0.124f), new(0, 0.150f, 0.128f), new(0.012f, 0.144f, 0.124f)], [wire, wire, wire]);
        mesh.Softness = FigureBuilder.Fabric;
    }

    private static void Temples(FigureBuilder mesh, Rig rig, Paint frame)
    {
        mesh.At(rig[Head], scale: rig.HeadScale).Paint(frame);
        foreach (var side in Symmetry.Sides)
            mesh.Tube(4, [new(side * 0.076f, 0.146f, 0.112f), new(side * 0.109f, 0.148f, 0.050f), new(side * 0.112f, 0.146f, -0.015f)],
                [0.0032f, 0.003f, 0.003f]);
    }
}

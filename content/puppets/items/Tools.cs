using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Axes and picks.</summary>
internal static class Tools
{
    private static readonly Paint rope = 0xc9b183;

    public static void StoneAxe(FigureBuilder mesh)
    {
        Shaft(mesh, 0x8f6a42, -0.24f, 0.42f, 0.014f);
        mesh.At(0, 0, 0.36f).Paint(0x8d8e89);
        mesh.Softness = 0;
        mesh.Squareness = 2.6f;
        mesh.Loft(
            7,
            Ring(0.075f, 0.018f, 0.030f),
            Ring(0.030f, 0.032f, 0.046f),
            Ring(-0.030f, 0.030f, 0.050f),
            Ring(-0.095f, 0.018f, 0.056f, 0, 0, 0xa6a7a1),
            Ring(-0.125f, 0.004f, 0.048f));
        Binding(mesh, 0.36f, 0.040f);
    }

    public static void FlintAxe(FigureBuilder mesh)
    {
        Shaft(mesh, 0x9a6a3a, -0.26f, 0.44f, 0.0145f);
        mesh.At(0, 0, 0.385f).Paint(0x3e4047);
        mesh.Softness = 0;
        mesh.Squareness = 3;
        mesh.Loft(
            8,
            Ring(0.060f, 0.014f, 0.026f),
            Ring(0.000f, 0.024f, 0.040f),
            Ring(-0.060f, 0.020f, 0.048f, -0.004f, 0, 0x565a63),
            Ring(-0.115f, 0.010f, 0.068f, -0.010f, 0, 0x80858f),
            Ring(-0.145f, 0.002f, 0.084f, -0.014f, 0, 0x9ea3ab));
        Binding(mesh, 0.385f, 0.032f);
        Binding(mesh, -0.20f, 0.018f);
    }

    public static void Pick(FigureBuilder mesh)
    {
        Shaft(mesh, 0x94683c, -0.28f, 0.46f, 0.015f);
        mesh.At(0, 0, 0.42f).Paint(0x4b4e56);
        mesh.Softness = 0;
        mesh.Tube(
            7,
            [new(0, 0.22f, -0.075f), new(0, 0.11f, -0.014f), new(0, 0, 0.004f), new(0, -0.12f, -0.018f), new(0, -0.25f, -0.090f)],
            [0.004f, 0.020f, 0.030f, 0.022f, 0.002f],
            [0x8a8f99, 0x5d616a, 0x4b4e56, 0x6a6f79]);
        Binding(mesh, 0.42f, 0.034f);
    }

    internal static void Shaft(FigureBuilder mesh, Paint wood, float from, float to, float radius)
    {
        mesh.Reset();
        mesh.Paint(wood)
            .Tube(6, [new(0, 0, from), new(0, 0.006f, 0), new(0, 0, to * 0.7f), new(0, 0, to)],
                [radius * 1.1f, radius * 0.96f, radius, radius * 1.05f]);
    }

    /// <summary>A few turns of rope.</summary>
    internal static void Binding(FigureBuilder mesh, float at, float radius)
    {
        mesh.At(0, 0, at).Paint(rope);
        (mesh.AlongZ, mesh.Squareness, mesh.Softness) = (true, 2.2f, 0.2f);
        for (var turn = -1; turn <= 1; turn++)
        {
            var along = turn * 0.016f;
            mesh.Loft(7, Ring(along - 0.007f, radius * 0.9f), Ring(along - 0.003f, radius), Ring(along + 0.003f, radius),
                Ring(along + 0.007f, radius * 0.9f));
        }
        (mesh.AlongZ, mesh.Squareness) = (false, 2.4f);
    }
}

using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Knives and swords.</summary>
internal static class Blades
{
    public static void Knife(FigureBuilder mesh, Paint stone, Paint edge)
    {
        Tools.Shaft(mesh, 0x7d5835, -0.055f, 0.065f, 0.015f);
        Tools.Binding(mesh, 0.050f, 0.019f);
        mesh.At(0, 0, 0).Paint(stone);
        (mesh.AlongZ, mesh.Softness, mesh.Squareness) = (true, 0, 2);
        mesh.Loft(
            6,
            Ring(0.050f, 0.010f, 0.020f),
            Ring(0.080f, 0.012f, 0.028f, -0.004f, 0, edge),
            Ring(0.160f, 0.009f, 0.026f, -0.003f, 0, stone),
            Ring(0.225f, 0.004f, 0.012f, 0.004f, 0, edge),
            Ring(0.250f, 0.001f, 0.002f, 0.010f));
        mesh.AlongZ = false;
    }

    public static void Sword(FigureBuilder mesh)
    {
        mesh.Reset();
        mesh.Paint(0x5a3823).Tube(6, [new(0, 0, -0.075f), new(0, 0, 0), new(0, 0, 0.060f)], [0.014f, 0.0155f, 0.014f]);
        mesh.At(0, 0, -0.095f).Paint(0xc99a3e).Ball(0.022f, 0.026f, 0.020f, 8, 5);
        mesh.At(0, 0, 0.072f).Box(0.014f, 0.085f, 0.012f, 1, 0.3f);
        mesh.At(0, 0, 0).Paint(0xc9ced4);
        (mesh.AlongZ, mesh.Softness, mesh.Squareness) = (true, 0, 1.6f);
        mesh.Loft(
            4,
            Ring(0.080f, 0.009f, 0.034f),
            Ring(0.420f, 0.008f, 0.030f, 0, 0, 0xdde1e5),
            Ring(0.700f, 0.006f, 0.024f),
            Ring(0.800f, 0.001f, 0.002f));
        mesh.AlongZ = false;
    }
}

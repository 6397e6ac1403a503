using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Spears. The hand holds them behind the middle.</summary>
internal static class Spears
{
    private const float Butt = -0.62f;
    private const float Neck = 0.92f;

    public static void Wooden(FigureBuilder mesh)
    {
        Tools.Shaft(mesh, 0x9b7448, Butt, Neck, 0.0145f);
        // The point is sharpened and hardened in the fire.
        mesh.Paint(0x4f3826)
            .Tube(6, [new(0, 0, Neck - 0.02f), new(0, 0, Neck + 0.06f), new(0, 0, Neck + 0.20f)], [0.0155f, 0.013f, 0.001f],
                [0xd2ad78, 0x4f3826]);
    }

    public static void Headed(FigureBuilder mesh, Paint stone, Paint edge)
    {
        Tools.Shaft(mesh, 0x8d663b, Butt, Neck, 0.0145f);
        mesh.Paint(stone);
        (mesh.AlongZ, mesh.Softness, mesh.Squareness) = (true, 0, 1.7f);
        mesh.Loft(
            6,
            Ring(Neck - 0.03f, 0.010f, 0.012f),
            Ring(Neck + 0.04f, 0.015f, 0.036f, 0, 0, edge),
            Ring(Neck + 0.12f, 0.010f, 0.028f, 0, 0, stone),
            Ring(Neck + 0.21f, 0.001f, 0.002f));
        mesh.AlongZ = false;
        Tools.Binding(mesh, Neck - 0.01f, 0.021f);
    }
}

using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Shields for the left forearm. They lie a little above the hand and look outwards.</summary>
internal static class Shields
{
    private static readonly Paint iron = 0xa9a49a;

    public static void Branches(FigureBuilder mesh)
    {
        Place(mesh);
        mesh.Softness = 0.1f;
        for (var i = -4; i <= 4; i++)
        {
            var half = MathF.Sqrt(1 - i * i / 22f) * 0.26f;
            var paint = (Paint)(i % 2 == 0 ? 0x8a6a44 : 0x72553a);
            mesh.Paint(paint)
                .Tube(5, [new(i * 0.056f, 0.004f, -half), new(i * 0.055f, i % 2 * 0.012f, 0), new(i * 0.056f, 0.004f, half)],
                    [0.015f, 0.018f, 0.014f]);
        }
        foreach (var side in (ReadOnlySpan<float>)[-0.13f, 0.01f, 0.14f])
            mesh.Paint(0x5f4630)
                .Tube(5, [new(-0.24f, 0.020f, side), new(0, 0.032f, side + 0.008f), new(0.24f, 0.020f, side)], [0.012f, 0.014f, 0.012f]);
    }

    public static void Boards(FigureBuilder mesh)
    {
        Place(mesh);
        mesh.Softness = 0;
        for (var i = -2; i <= 2; i++)
        {
            var half = i is -2 or 2 ? 0.20f : 0.27f;
            mesh.Paint(i % 2 == 0 ? 0xa27748 : 0x8f673c);
            PlaceAt(mesh, i * 0.092f, 0, 0).Box(0.044f, 0.013f, half, 1, 0.25f);
        }
        mesh.Paint(0x5d4029);
        PlaceAt(mesh, 0, 0.016f, 0.13f).Box(0.215f, 0.010f, 0.020f);
        PlaceAt(mesh, 0, 0.016f, -0.13f).Box(0.215f, 0.010f, 0.020f);
        mesh.Paint(iron);
        PlaceAt(mesh, 0, 0.018f, 0).Ball(0.065f, 0.034f, 0.065f, 10, 5);
    }

    public static void Iron(FigureBuilder mesh)
    {
        Place(mesh);
        mesh.Squareness = 2;
        mesh.Loft(
            18,
            Ring(-0.016f, 0.28f, -1, 0, 0, 0x6d4427),
            Ring(-0.010f, 0.295f, -1, 0, 0, iron),
            Ring(0.006f, 0.295f, -1, 0, 0, iron),
            Ring(0.008f, 0.262f, -1, 0, 0, 0xa62c22),
            Ring(0.014f, 0.170f, -1, 0, 0, 0xefe3c4),
            Ring(0.018f, 0.095f, -1, 0, 0, iron),
            Ring(0.052f, 0.052f, -1, 0, 0, iron),
            Ring(0.060f, 0.020f, -1, 0, 0, iron));
    }

    private static void Place(FigureBuilder mesh)
    {
        mesh.Reset();
        PlaceAt(mesh, 0, 0, 0);
    }

    /// <summary>Places a shape by its position on the shield, whose outer side is y. The outer side of the hand is -x.</summary>
    private static FigureBuilder PlaceAt(FigureBuilder mesh, float x, float y, float z) => mesh.At(-0.055f - y, 0.125f + x, z, 0, 0, 90);
}

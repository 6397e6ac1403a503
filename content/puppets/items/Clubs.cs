using System.Numerics;
using static Drelan.Kesh.Content.Puppets.FigureBuilder;

namespace Drelan.Kesh.Content.Puppets;

internal static class Clubs
{
    public static void Wooden(FigureBuilder mesh)
    {
        mesh.Reset();
        mesh.Softness = 0.15f;
        mesh.Paint(0x8a6239).Tube(
            8,
            [new(0, 0, -0.13f), new(0, 0.004f, 0.02f), new(0.004f, 0, 0.26f), new(-0.004f, 0.006f, 0.44f), new(0, 0, 0.55f)],
            [0.020f, 0.017f, 0.034f, 0.056f, 0.034f],
            [0x6f4d2c, 0x8a6239, 0x93693e]);
        for (var i = 0; i < 7; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.3f);
            mesh.At(cosine * 0.048f, sine * 0.048f, 0.34f + 0.028f * i).Paint(0x6a4829).Ball(0.014f, 0.014f, 0.012f, 5, 3);
        }
        Tools.Binding(mesh, -0.04f, 0.023f);
    }

    public static void Mace(FigureBuilder mesh)
    {
        Tools.Shaft(mesh, 0x5f4026, -0.16f, 0.44f, 0.015f);
        mesh.At(0, 0, 0.46f).Paint(0x6e747c);
        mesh.Softness = 0.1f;
        mesh.Ball(0.052f, 0.052f, 0.060f, 9, 6);
        foreach (var way in (ReadOnlySpan<Vector3>)[new(1, 0, 0), new(-1, 0, 0), new(0, 1, 0), new(0, -1, 0), new(0.7f, 0.7f, 0.3f),
            new(-0.7f, 0.7f, 0.3f), new(0.7f, -0.7f, 0.3f), new(-0.7f, -0.7f, 0.3f), new(0, 0, 1)])
        {
            var direction = Vector3.Normalize(way);
            mesh.Paint(0x9aa0a8).Tube(5, [direction * 0.040f, direction * 0.066f, direction * 0.094f], [0.016f, 0.012f, 0.001f]);
        }
        mesh.At(0, 0, 0.385f).Paint(0xb98a3f);
        mesh.AlongZ = true;
        mesh.Loft(8, Ring(-0.02f, 0.018f), Ring(-0.012f, 0.023f), Ring(0.012f, 0.023f), Ring(0.02f, 0.018f));
        mesh.AlongZ = false;
    }
}

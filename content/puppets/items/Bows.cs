using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Bows and arrows. A bow lies along the z axis of the hand that holds it, with the string above the grip.</summary>
internal static class Bows
{
    /// <summary>Half the length of the string of each bow, and how far the strings are above the grip, in metres.</summary>
    public const float StickHalf = 0.50f, QualityHalf = 0.62f, StringHeight = 0.073f;

    private const int Points = 9;

    /// <summary>A string of one metre along the z axis.</summary>
    public static void String(FigureBuilder mesh)
    {
        mesh.Reset();
        mesh.Paint(0xf0e6d0).Tube(3, [default, Vector3.UnitZ], [0.0028f, 0.0028f]);
    }

    public static void Stick(FigureBuilder mesh, bool strung) => Bow(mesh, 0x8a6a42, StickHalf, 0.011f, strung);

    private static void Bow(FigureBuilder mesh, Paint wood, float half, float thick, bool strung)
    {
        mesh.Reset();
        Span<Vector3> points = stackalloc Vector3[Points];
        Span<float> radii = stackalloc float[Points];
        for (var i = 0; i < Points; i++)
        {
            var share = i / 4f - 1;
            var square = share * share;
            points[i] = new(0, 0.143f * square - 0.05f * square * square - 0.02f, share * half);
            radii[i] = thick * (1.2f - 0.65f * MathF.Abs(share));
        }
        mesh.Paint(wood).Tube(6, points, radii);
        if (strung)
            mesh.Paint(0xf0e6d0).Tube(3, [points[0], points[^1]], [0.0028f, 0.0028f]);
        Tools.Binding(mesh, 0, thick * 1.5f);
    }

    public static void Quality(FigureBuilder mesh, bool strung)
    {
        Bow(mesh, 0x7a4a26, QualityHalf, 0.0135f, strung);
        // Tips of horn that bend back.
        foreach (var side in Symmetry.Sides)
            mesh.At(0, 0.070f, side * 0.615f).Paint(0xe4d8ba)
                .Tube(5, [new(0, -0.014f, side * -0.03f), new(0, 0.006f, side * 0.01f), new(0, -0.006f, side * 0.055f)],
                    [0.009f, 0.008f, 0.002f]);
    }

    /// <summary>A handful of arrows, held by the middle.</summary>
    public static void Arrows(FigureBuilder mesh, Paint point)
    {
        mesh.Reset();
        for (var i = 0; i < 5; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 1.2566f);
            mesh.At(cosine * 0.012f, sine * 0.012f, (i % 3 - 1) * 0.014f, sine * 2.4f, cosine * 2.4f);
            Arrow(mesh, point, i % 2 == 0 ? 0xb5382c : 0xefe6d2);
        }
        Tools.Binding(mesh, 0.02f, 0.021f);
    }

    public static void Arrow(FigureBuilder mesh, Paint point, Paint feathers)
    {
        mesh.Paint(0xcfae7a).Tube(4, [new(0, 0, -0.33f), new(0, 0, 0.33f)], [0.0045f, 0.0045f]);
        mesh.Paint(point).Tube(4, [new(0, 0, 0.32f), new(0, 0, 0.345f), new(0, 0, 0.40f)], [0.005f, 0.012f, 0.001f], default, 0.4f);
        mesh.Paint(feathers).Tube(4, [new(0, 0, -0.33f), new(0, 0, -0.31f), new(0, 0, -0.25f)], [0.012f, 0.016f, 0.005f], default, 0.25f);
    }
}

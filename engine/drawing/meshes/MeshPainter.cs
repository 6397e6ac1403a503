using System.Numerics;

namespace Drelan.Engine;

/// <summary>Draws meshes into a square picture, with a lamp over the viewer's shoulder. Works without a graphics card.</summary>
/// <param name="pixels">Pixels along each side of the picture.</param>
public sealed class MeshPainter(int pixels)
{
    /// <summary>Samples along each side of a pixel, for smooth edges.</summary>
    private const int SamplesPerPixel = 3;

    private const float Away = 3.6f;
    /// <summary>Enlarges things a little, as they hardly ever fill the sphere around them.</summary>
    private const float Enlargement = 1.08f;

    private const float Gamma = 2.2f;

    private static readonly (Vector3 Sun, Vector3 Sky, Vector3 Ground) light =
        (new(1.5f, 1.4f, 1.2f), new(0.62f, 0.66f, 0.76f), new(0.42f, 0.36f, 0.3f));

    private readonly int width = pixels * SamplesPerPixel;
    private readonly float[] depths = new float[pixels * SamplesPerPixel * pixels * SamplesPerPixel];
    private readonly Vector3[] colours = new Vector3[pixels * SamplesPerPixel * pixels * SamplesPerPixel];

    /// <summary>Returns red, green, blue and coverage of each pixel, row by row from the top.</summary>
    public byte[] Paint(IReadOnlyList<(Mesh Mesh, Vector3 Place)> parts, Vector3 side, float scale)
    {
        // What is buried in the ground does not count for the size of the picture.
        var low = parts.Select(part => part.Mesh.Data.Low + part.Place).Aggregate(Vector3.Min);
        low.Y = MathF.Max(low.Y, -0.3f);
        var high = parts.Select(part => part.Mesh.Data.High + part.Place).Aggregate(Vector3.Max);
        var (centre, radius) = ((low + high) / 2, Vector3.Distance(low, high) / 2 / scale);
        var towards = -Vector3.Normalize(side);
        var view = Quaternion.Conjugate(Maths.Look(towards));
        var sun = Vector3.Normalize(Vector3.Transform(new(-0.55f, 0.75f, -0.75f), Quaternion.Conjugate(view)));
        foreach (var (mesh, place) in parts)
            Draw(mesh.Data, place - centre, view, radius, sun);
        return Shrink();
    }

    private void Draw(MeshData mesh, Vector3 offset, Quaternion view, float radius, Vector3 sun)
    {
        var (vertices, indices) = mesh.Shape;
        var seen = new (Vector3 Place, Vector3 Colour)[vertices.Length];
        for (var i = 0; i < seen.Length; i++)
        {
            var corner = vertices[i];
            var at = Vector3.Transform(corner.Position + offset, view);
            var enlarged = width / 2f * Away * Enlargement / (radius * (Away + at.Z / radius));
            seen[i] = (new(width / 2f + at.X * enlarged, width / 2f - at.Y * enlarged, at.Z), Lit(corner, sun));
        }
        for (var i = 0; i < indices.Length; i += 3)
            Fill(seen[indices[i]], seen[indices[i + 1]], seen[indices[i + 2]]);
    }

    private static Vector3 Lit(in MeshVertex corner, Vector3 sun)
    {
        var normal = Maths.Normal(new(corner.NormalX, corner.NormalY, corner.NormalZ));
        var colour = new Vector3(
            MathF.Pow(corner.Red / 255f, Gamma), MathF.Pow(corner.Green / 255f, Gamma), MathF.Pow(corner.Blue / 255f, Gamma));
        return colour * (light.Sun * MathF.Max(0, Vector3.Dot(normal, sun)) + Vector3.Lerp(light.Ground, light.Sky, normal.Y / 2 + 0.5f));
    }

    private void Fill((Vector3 Place, Vector3 Colour) a, (Vector3 Place, Vector3 Colour) b, (Vector3 Place, Vector3 Colour) c)
    {
        var area = Across(a.Place, b.Place, c.Place);
        // Only front faces are visible.
        if (area <= 0)
            return;
        var (left, right) = Range(a.Place.X, b.Place.X, c.Place.X);
        var (top, bottom) = Range(a.Place.Y, b.Place.Y, c.Place.Y);
        for (var y = top; y <= bottom; y++)
            for (var x = left; x <= right; x++)
            {
                var point = new Vector3(x + 0.5f, y + 0.5f, 0);
                var (u, v, w) = (Across(b.Place, c.Place, point) / area, Across(c.Place, a.Place, point) / area,
                    Across(a.Place, b.Place, point) / area);
                if (u < 0 || v < 0 || w < 0)
                    continue;
                // Measured from far away, so that 0 stands for an empty pixel.
                var near = 1000 - (a.Place.Z * u + b.Place.Z * v + c.Place.Z * w);
                if (near <= depths[y * width + x])
                    continue;
                depths[y * width + x] = near;
                colours[y * width + x] = a.Colour * u + b.Colour * v + c.Colour * w;
            }
    }

    private (int From, int To) Range(float a, float b, float c) =>
        (Math.Max(0, (int)MathF.Min(a, MathF.Min(b, c))), Math.Min(width - 1, (int)MathF.Max(a, MathF.Max(b, c))));

    private static float Across(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    private byte[] Shrink()
    {
        var picture = new byte[pixels * pixels * 4];
        for (var i = 0; i < pixels * pixels; i++)
        {
            var (sum, count) = (Vector3.Zero, 0);
            for (var part = 0; part < SamplesPerPixel * SamplesPerPixel; part++)
            {
                var at = (i / pixels * SamplesPerPixel + part / SamplesPerPixel) * width + i % pixels * SamplesPerPixel
                    + part % SamplesPerPixel;
                if (depths[at] <= 0)
                    continue;
                sum += colours[at];
                count++;
            }
            if (count == 0)
                continue;
            sum /= count;
            for (var channel = 0; channel < 3; channel++)
                picture[i * 4 + channel] = (byte)(Math.Clamp(MathF.Pow(sum[channel], 1 / Gamma), 0, 1) * 255);
            picture[i * 4 + 3] = (byte)(count * 255 / (SamplesPerPixel * SamplesPerPixel));
        }
        return picture;
    }
}

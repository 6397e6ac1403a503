using System.Numerics;

namespace Drelan.Engine;

/// <summary>A ring of a <see cref="Solids.Loft"/>.</summary>
public readonly record struct Ring(Vector3 Centre, float RadiusX, float RadiusZ, Color Colour)
{
    public Ring(Vector3 centre, float radius, Color colour) : this(centre, radius, radius, colour) { }
}

/// <summary>Adds boxes, logs, balls and surfaces over rings to a mesh: the shapes that most things are made of.</summary>
public static class Solids
{
    /// <param name="taper">Width of the top relative to that of the bottom.</param>
    public static void Box(this MeshBuilder mesh, Vector3 centre, Vector3 half, Color colour, float taper = 1)
    {
        var (x, y, z) = (half.X, half.Y, half.Z);
        var (topX, topZ) = (x * taper, z * taper);
        Span<Vector3> corners =
        [
            centre + new Vector3(-x, -y, -z),
            centre + new Vector3(x, -y, -z),
            centre + new Vector3(x, -y, z),
            centre + new Vector3(-x, -y, z),
            centre + new Vector3(-topX, y, -topZ),
            centre + new Vector3(topX, y, -topZ),
            centre + new Vector3(topX, y, topZ),
            centre + new Vector3(-topX, y, topZ),
        ];
        mesh.Quad(corners[0], corners[1], corners[2], corners[3], colour, centre);
        mesh.Quad(corners[4], corners[5], corners[6], corners[7], colour, centre);
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            mesh.Quad(corners[i], corners[next], corners[next + 4], corners[i + 4], colour, centre);
        }
    }

    /// <summary>Adds a prism between two points, for logs, poles and branches.</summary>
    /// <param name="cut">Colour of the ends. If it is left out, they stay open.</param>
    /// <param name="tip">Length of the point at the far end in metres, or 0 for none.</param>
    /// <param name="turn">Rotation about the prism's own axis, in radians.</param>
    /// <param name="wobble">How unevenly round the prism is. 0 makes it regular.</param>
    public static void Log(
        this MeshBuilder mesh, Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides, Color colour,
        Color? cut = null, float tip = 0, float turn = 0, float wobble = 0)
    {
        var direction = Vector3.Normalize(to - from);
        var (across, beside) = Across(direction);
        var middle = (from + to) / 2;
        Span<Vector3> edges = stackalloc Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / sides + turn);
            edges[i] = (across * cosine + beside * sine) * (1 + mesh.Random.Spread(wobble));
        }
        for (var i = 0; i < sides; i++)
        {
            var (left, right) = (edges[i], edges[(i + 1) % sides]);
            mesh.Quad(from + left * fromRadius, from + right * fromRadius, to + right * toRadius, to + left * toRadius, colour, middle);
            if (tip > 0)
                mesh.Triangle(to + left * toRadius, to + right * toRadius, to + direction * tip, cut ?? colour, middle);
            else if (cut is { } end)
                mesh.Triangle(to + left * toRadius, to + right * toRadius, to, end, middle);
            if (cut is { } start)
                mesh.Triangle(from + left * fromRadius, from + right * fromRadius, from, start, middle);
        }
    }

    /// <summary>Adds a surface over a stack of rings.</summary>
    public static void Loft(
        this MeshBuilder mesh, ReadOnlySpan<Ring> rings, int sides, float turn = 0, bool top = true, bool bottom = false)
    {
        for (var i = 0; i < sides; i++)
        {
            for (var at = 0; at + 1 < rings.Length; at++)
                mesh.Quad(
                    Corner(rings[at], i), Corner(rings[at], i + 1), Corner(rings[at + 1], i + 1), Corner(rings[at + 1], i),
                    rings[at].Colour, (rings[at].Centre + rings[at + 1].Centre) / 2);
            if (top)
                mesh.Triangle(
                    Corner(rings[^1], i), Corner(rings[^1], i + 1), rings[^1].Centre, rings[^1].Colour, rings[^1].Centre - Vector3.UnitY);
            if (bottom)
                mesh.Triangle(
                    Corner(rings[0], i), Corner(rings[0], i + 1), rings[0].Centre, rings[0].Colour, rings[0].Centre + Vector3.UnitY);
        }

        Vector3 Corner(in Ring ring, int side)
        {
            var (sine, cosine) = MathF.SinCos(side % sides * MathF.Tau / sides + turn);
            return ring.Centre + new Vector3(cosine * ring.RadiusX, 0, sine * ring.RadiusZ);
        }
    }

    /// <param name="fineness">0 makes 20 faces, each further step four times as many.</param>
    /// <param name="colour">Returns the colour of a face by the direction to which it looks.</param>
    public static void Ball(this MeshBuilder mesh, Vector3 centre, Vector3 radii, int fineness, float wobble, Func<Vector3, Color> colour)
    {
        var sphere = Sphere.Of(fineness);
        var points = new Vector3[sphere.Points.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = centre + sphere.Points[i] * radii * (1 + mesh.Random.Spread(wobble));
        for (var i = 0; i < sphere.Triangles.Length; i += 3)
        {
            var a = points[sphere.Triangles[i]];
            var b = points[sphere.Triangles[i + 1]];
            var c = points[sphere.Triangles[i + 2]];
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            if (Vector3.Dot(normal, (a + b + c) / 3 - centre) < 0)
                normal = -normal;
            mesh.Triangle(a, b, c, colour(normal), centre);
        }
    }

    public static void Ball(this MeshBuilder mesh, Vector3 centre, float radius, int fineness, Color colour) =>
        mesh.Ball(centre, new(radius), fineness, 0, _ => colour);

    /// <summary>Adds a ball whose corners are placed, lit and coloured one by one, and shared by the faces around them.</summary>
    /// <param name="corner">Returns a corner by the direction in which it lies.</param>
    public static void Skin(this MeshBuilder mesh, int fineness, Func<Vector3, (Vector3 Place, Vector3 Normal, Color Colour)> corner)
    {
        var sphere = Sphere.Of(fineness);
        var corners = Array.ConvertAll(sphere.Points, point => corner(point));
        for (var i = 0; i < sphere.Triangles.Length; i += 3)
            mesh.SharedTriangle(corners[sphere.Triangles[i]], corners[sphere.Triangles[i + 1]], corners[sphere.Triangles[i + 2]]);
    }

    /// <summary>Returns two directions at right angles to the given one and to each other.</summary>
    public static (Vector3 Across, Vector3 Beside) Across(Vector3 direction)
    {
        var across = Vector3.Normalize(Vector3.Cross(MathF.Abs(direction.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, direction));
        return (across, Vector3.Cross(direction, across));
    }
}

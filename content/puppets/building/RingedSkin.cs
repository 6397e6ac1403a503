using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The vertices of a skin that is stretched over rings, and the direction of its faces.</summary>
internal sealed class RingedSkin(int rings, int sides)
{
    private readonly Vector3[,] faces = new Vector3[rings - 1, sides];

    public int Rings => rings;

    public int Sides => sides;

    public Vector3[,] Places { get; } = new Vector3[rings, sides];

    public Vector3[] Centres { get; } = new Vector3[rings];

    /// <summary>Paint of the band from each ring to the next.</summary>
    public Paint[] Paints { get; } = new Paint[rings];

    public int[] Patterns { get; } = new int[rings];

    /// <summary>Whether the faces point inwards and have to be flipped. This depends on the end from which the rings were given.</summary>
    public bool IsInsideOut { get; private set; }

    /// <summary>Computes the normals. All places have to be set before.</summary>
    public void Orient()
    {
        var outwards = 0f;
        for (var ring = 0; ring < rings - 1; ring++)
            for (var side = 0; side < sides; side++)
            {
                var next = (side + 1) % sides;
                var normal = Vector3.Cross(Places[ring, next] - Places[ring + 1, side], Places[ring + 1, next] - Places[ring, side]);
                faces[ring, side] = normal;
                var middle = (Places[ring, side] + Places[ring + 1, next] - Centres[ring] - Centres[ring + 1]) / 2;
                outwards += Vector3.Dot(normal, middle);
            }
        IsInsideOut = outwards < 0;
    }

    public bool HasFace(int ring, int side) => faces[ring, side].LengthSquared() > 1e-20f;

    /// <summary>Returns the normal of a vertex, averaged over the faces around it.</summary>
    public Vector3 Normal(int ring, int side)
    {
        var sum = Vector3.Zero;
        for (var r = Math.Max(0, ring - 1); r <= Math.Min(rings - 2, ring); r++)
            sum += faces[r, side] + faces[r, (side + sides - 1) % sides];
        var length = sum.Length();
        return length < 1e-12f ? Vector3.UnitY : sum / (IsInsideOut ? -length : length);
    }
}

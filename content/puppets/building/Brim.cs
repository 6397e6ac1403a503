using System.Numerics;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>The lower edge of a hat. Hair above it is left out, and hair just below it is pressed to the head.</summary>
/// <param name="centre">Middle of the edge, in metres.</param>
/// <param name="tilt">How much the edge rises per metre towards the face.</param>
public sealed class Brim(Vector3 centre, float halfWidth, float halfDepth, float tilt)
{
    /// <summary>Distance below the edge at which hair hangs as freely as without a hat, in metres.</summary>
    private const float Pressed = 0.05f;

    /// <summary>Copies the corners of what a hat leaves of a triangle, and returns their number: 0, 3 or 4.</summary>
    public int Cut(ReadOnlySpan<PuppetVertex> triangle, Span<PuppetVertex> left)
    {
        var count = 0;
        for (var i = 0; i < triangle.Length; i++)
        {
            var (start, end) = (triangle[i], triangle[(i + 1) % triangle.Length]);
            var (height, next) = (Height(start.Position), Height(end.Position));
            if (height <= 0)
                left[count++] = Press(start);
            if (height > 0 != next > 0)
                left[count++] = Press(start with { Position = Vector3.Lerp(start.Position, end.Position, height / (height - next)) });
        }
        return count;
    }

    /// <summary>Returns how far a place is above the edge.</summary>
    private float Height(Vector3 place) => place.Y - centre.Y - tilt * (place.Z - centre.Z);

    private PuppetVertex Press(PuppetVertex corner)
    {
        var (x, z) = (corner.Position.X - centre.X, corner.Position.Z - centre.Z);
        var outwards = new Vector2(x / halfWidth, z / halfDepth).Length();
        if (outwards <= 1)
            return corner;
        var share = (1 / outwards - 1) * Maths.SmoothStep(-Pressed, 0, Height(corner.Position));
        corner.Position += share * new Vector3(x, tilt * z, z);
        return corner;
    }
}

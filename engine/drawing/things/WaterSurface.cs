using System.Numerics;

namespace Drelan.Engine;

/// <summary>Still water at its object's height. It mirrors the world, and shows the ground where it is shallow.</summary>
public sealed class WaterSurface : Component
{
    private Renderer? renderer;

    internal MeshData? Data { get; private set; }

    /// <summary>Covers a rectangle of the world with water, except for dry cells.</summary>
    /// <param name="depthAt">Returns the depth of the water in metres at world x and z. 0 or less is dry.</param>
    /// <param name="cell">Length of a cell's side in metres.</param>
    public void Fill(Vector2 low, Vector2 high, float cell, Func<float, float, float> depthAt)
    {
        var corners = new List<MeshVertex>();
        for (var z = low.Y; z < high.Y; z += cell)
            for (var x = low.X; x < high.X; x += cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x + cell, z), Corner(x, z + cell), Corner(x + cell, z + cell));
                if (a.Red + b.Red + c.Red + d.Red > 0)
                    corners.AddRange([a, c, b, b, c, d]);
            }
        Data = new MeshData(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(corners));

        // Below a depth of about two metres, all water looks the same.
        MeshVertex Corner(float x, float z) => new()
        {
            Position = new(x, 0, z),
            NormalY = 127,
            Red = (byte)(Math.Clamp(depthAt(x, z) / 1.9f, 0, 1) * 255),
        };
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Water.Add(this);
    }

    protected override void OnDisabled() => renderer?.Water.Remove(this);
}

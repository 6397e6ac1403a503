using System.Numerics;

namespace Drelan.Engine;

/// <summary>Still water at its object's height: it mirrors the world, and shows the ground where it is shallow.</summary>
public sealed class WaterSurface : Component
{
    private Renderer? renderer;

    internal MeshData? Data { get; private set; }

    /// <summary>Lays water over a rectangle of the world, leaving out cells that are dry.</summary>
    /// <param name="depthAt">Metres of water at world x and z; 0 or less is dry.</param>
    /// <param name="cell">Metres along each side of a cell.</param>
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

        // Deeper than two metres, all water looks alike.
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

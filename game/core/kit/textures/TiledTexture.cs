using System.Collections.Concurrent;

namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Makes boxes of a material whose texture repeats. The key holds the radius of the corners in pixels and the kind of the material.
/// </summary>
/// <param name="rim">Width of the edge, in pixels.</param>
internal abstract class TiledTexture(int rim) : IPixmapMaker
{
    /// <summary>The texture of each kind as brightness values. All boxes of a kind share it, whatever their corners.</summary>
    private readonly ConcurrentDictionary<int, float[]> tiles = new();

    /// <summary>Returns the width of the border that is not repeated when the box is drawn, in pixels.</summary>
    public int BorderOf(int corner) => corner + rim + 2;

    public Pixmap Make(PixmapKey key)
    {
        var border = BorderOf(key.A);
        var size = 2 * border + TextureNoise.Tile;
        var brightness = new byte[size * size];
        var tile = tiles.GetOrAdd(key.B, MakeTile);
        var (inside, lowered) = (Inset(size, key.A, rim, 0), Inset(size, key.A, rim, 1.2f));
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var at = y * size + x;
                var light = tile[TextureNoise.Wrap(y - border, TextureNoise.Tile) * TextureNoise.Tile
                    + TextureNoise.Wrap(x - border, TextureNoise.Tile)];
                var upperEdge = Math.Max(0, inside[at] - lowered[at]) / 255f;
                brightness[at] = TextureNoise.ToByte(AtEdge(light, inside[at] / 255f, upperEdge));
            }
        return new(size, size) { Coverage = Inset(size, key.A, 0, 0), Brightness = brightness };
    }

    /// <summary>Returns the brightness of the material at a pixel of its texture.</summary>
    protected abstract float Light(int x, int y, int kind);

    /// <summary>
    /// Returns the brightness of a pixel near the edge. <paramref name="inside"/> is 0 on the rim and 1 inside it;
    /// <paramref name="upperEdge"/> is 1 on the lit upper edge.
    /// </summary>
    protected abstract float AtEdge(float light, float inside, float upperEdge);

    private float[] MakeTile(int kind)
    {
        var tile = new float[TextureNoise.Tile * TextureNoise.Tile];
        for (var at = 0; at < tile.Length; at++)
            tile[at] = Light(at % TextureNoise.Tile, at / TextureNoise.Tile, kind);
        return tile;
    }

    private static byte[] Inset(int size, int corner, float by, float lower) =>
        Shape.RoundBox(by, by + lower, size - 2 * by, size - 2 * by, Math.Max(0, corner - by)).Fill(size, size).Coverage;
}

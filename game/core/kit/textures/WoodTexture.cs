namespace Drelan.Kesh.Common.Kit;

/// <summary>Texture of a board with horizontal grain. The kind is the number of planks in a texture; 0 is a board without planks.</summary>
internal sealed class WoodTexture() : TiledTexture(rim: 2)
{
    public static readonly WoodTexture Instance = new();

    protected override float Light(int x, int y, int kind)
    {
        var plank = kind > 0 ? y * kind / TextureNoise.Tile : 0;
        var (along, down) = (x / (float)TextureNoise.Tile, y / (float)TextureNoise.Tile);
        var grain = TextureNoise.Noise(along * 3 + plank * 7, down * 40, 3, 40, 11 + plank) * 0.5f
            + TextureNoise.Noise(along * 6, down * 90, 6, 90, 5) * 0.3f
            + TextureNoise.Noise(along * 2, down * 8, 2, 8, 3) * 0.4f;
        var light = 0.74f + 0.16f * (grain - 0.6f) + (TextureNoise.At(plank, 3, 9) - 0.5f) * 0.06f;
        return light * Seam(y, kind);
    }

    protected override float AtEdge(float light, float inside, float upperEdge) => Maths.Lerp(0.22f, light, inside) + upperEdge * 0.16f;

    /// <summary>Returns the factor for the seam between two planks: a dark line with a light one below it.</summary>
    private static float Seam(int y, int planks) => planks == 0 ? 1 : (y % (TextureNoise.Tile / planks)) switch
    {
        0 => 0.62f,
        1 => 1.08f,
        _ => 1,
    };
}

/*
 * Computes one brightness per texture pixel, which the base class stores in a tile shared by all
 * boxes, and darkens the one-pixel rim.
 */
namespace Drelan.Kesh.Common.Kit;

/// <summary>Texture of linen: alternating threads of slightly different brightness, some of them thick.</summary>
internal sealed class LinenTexture() : TiledTexture(rim: 1)
{
    public static readonly LinenTexture Instance = new();

    protected override float Light(int x, int y, int kind)
    {
        var isWarp = ((x + y) & 1) == 0;
        var thread = isWarp ? TextureNoise.At(x, 1, 7) : TextureNoise.At(1, y, 8);
        var light = 0.955f + 0.05f * (thread - 0.5f) + (isWarp ? 0.012f : -0.012f);
        // Integer division gives up to 13 neighbouring pixels of a row the same value, so about
        // 1.5 % of these runs darken.
        if (TextureNoise.At(x / 13, y, 21) > 0.985f)
            light -= 0.03f;
        if (TextureNoise.At(x, y / 17, 22) > 0.988f)
            light -= 0.025f;
        return light;
    }

    protected override float AtEdge(float light, float inside, float upperEdge) => light * (0.78f + 0.22f * inside);
}

namespace Drelan.Kesh.Common.Kit;

/// <summary>Texture of parchment: large soft clouds and fine ones over them.</summary>
internal sealed class PaperTexture() : TiledTexture(rim: 1)
{
    public static readonly PaperTexture Instance = new();

    protected override float Light(int x, int y, int kind) =>
        0.95f
        + 0.05f * (TextureNoise.Noise(x / 24f, y / 24f, 8, 8, 2) - 0.5f)
        + 0.045f * (TextureNoise.Noise(x / 3f, y / 3f, 64, 64, 4) - 0.5f);

    protected override float AtEdge(float light, float inside, float upperEdge) => light * (0.78f + 0.22f * inside);
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>A smaller copy of a picture that can be blurred, with the spare target that blurring needs.</summary>
internal sealed class SoftPicture(int width, int height, int part, PostShaders shaders, FullScreen fullScreen) : IDisposable
{
    private readonly RenderTarget picture = Make(width, height, part);
    private readonly RenderTarget spare = Make(width, height, part);

    public uint Texture => picture.Texture;

    /// <summary>Lets all that follows be drawn into this picture.</summary>
    public void Use() => picture.Use();

    /// <param name="threshold">Only what is brighter than this is taken.</param>
    public void TakeFrom(RenderTarget from, float threshold = 0) =>
        Pass(shaders.Shrink, from, picture, new(1f / from.Width, 1f / from.Height), threshold);

    public void TakeFrom(SoftPicture from) => TakeFrom(from.picture);

    /// <param name="reach">Width of the blur, in pixels of this picture.</param>
    public void Blur(float reach)
    {
        Pass(shaders.Blur, picture, spare, new(reach / picture.Width, 0));
        Pass(shaders.Blur, spare, picture, new(0, reach / picture.Height));
    }

    public void Dispose()
    {
        picture.Dispose();
        spare.Dispose();
    }

    private static RenderTarget Make(int width, int height, int part) =>
        RenderTarget.ForLight(Math.Max(1, width / part), Math.Max(1, height / part), depth: false);

    private void Pass(ShaderProgram shader, RenderTarget from, RenderTarget to, Vector2 pixel, float threshold = 0)
    {
        to.Use();
        shader.Use();
        shader.SetTexture("source", 0, from.Texture);
        shader.Set("pixel", pixel);
        shader.Set("threshold", threshold);
        fullScreen.Draw();
    }
}

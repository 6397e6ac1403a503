namespace Drelan.Engine;

/// <summary>Shows a texture, such as what a camera draws into it.</summary>
public sealed class TexturePicture : Graphic
{
    private Texture? texture;

    public TexturePicture() => IsHit = true;

    public Texture? Texture
    {
        get => texture;
        set => Set(ref texture, value);
    }

    protected internal override void Paint(Painter painter)
    {
        if (texture is { IsDisposed: false })
            painter.Draw(texture, painter.Area, Color);
    }
}

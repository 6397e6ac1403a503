namespace Drelan.Engine;

/// <summary>Shows a texture, such as what a camera draws into it.</summary>
public sealed class TexturePicture : Graphic
{
    private Texture? texture;
    private Rect part = new(0, 0, 1, 1);

    public TexturePicture() => IsHit = true;

    public Texture? Texture
    {
        get => texture;
        set => Set(ref texture, value);
    }

    /// <summary>The part of the texture that fills the element, in shares of its size from the lower left.</summary>
    public Rect Part
    {
        get => part;
        set => Set(ref part, value);
    }

    protected internal override void Paint(Painter painter)
    {
        if (texture is { IsDisposed: false })
            painter.Draw(texture, painter.Area, Color, part);
    }
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>Paints a text as a picture, with the letters of the game. The painter in use is <see cref="Renderer.TextPainter"/>.</summary>
public interface ITextPainter
{
    /// <summary>Returns white letters on a transparent ground, about as many pixels high as given.</summary>
    Texture Paint(string text, int pixels);
}

/// <summary>A text in the world that always faces the camera, for names, damage and hints.</summary>
public sealed class WorldText : Component
{
    private const int LetterPixels = 48;

    private Renderer? renderer;
    private Texture? picture;
    private string pictured = "";

    public string Text { get; set; } = "";

    /// <summary>Height of a line in metres.</summary>
    public float Height { get; set; } = 0.25f;

    public Color Colour { get; set; } = Color.White;

    public Vector3 Offset { get; set; }

    public bool OnTop { get; set; }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Texts.Add(this);
    }

    protected override void OnDisabled() => renderer?.Texts.Remove(this);

    protected override void OnDestroyed() => picture?.Dispose();

    /// <summary>Returns the text as a picture. It is painted again only if the text has changed.</summary>
    internal Texture? Picture(ITextPainter painter)
    {
        if (pictured == Text)
            return picture;
        picture?.Dispose();
        pictured = Text;
        return picture = Text.Length == 0 ? null : painter.Paint(Text, LetterPixels);
    }
}

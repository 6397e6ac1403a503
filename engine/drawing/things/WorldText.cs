using System.Numerics;

namespace Drelan.Engine;

/// <summary>Writes a text as a picture; <see cref="Renderer.TextPainter"/> holds the one that knows the game's letters.</summary>
public interface ITextPainter
{
    /// <summary>White letters on nothing, about that many pixels high.</summary>
    Texture Paint(string text, int pixels);
}

/// <summary>A text that stands in the world and faces the camera: names, damage, hints.</summary>
public sealed class WorldText : Component
{
    private const int LetterPixels = 48;

    private Renderer? renderer;
    private Texture? picture;
    private string pictured = "";

    public string Text { get; set; } = "";

    /// <summary>Metres a line is high.</summary>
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

    /// <summary>The text as a picture, painted again when the text has changed.</summary>
    internal Texture? Picture(ITextPainter painter)
    {
        if (pictured == Text)
            return picture;
        picture?.Dispose();
        pictured = Text;
        return picture = Text.Length == 0 ? null : painter.Paint(Text, LetterPixels);
    }
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>What happens to a text that is too long for its element.</summary>
public enum Overflow
{
    /// <summary>The text continues beyond the edges.</summary>
    Shown,

    /// <summary>The text ends in "…".</summary>
    Cut,

    /// <summary>The text gets smaller, down to 60 % of its size.</summary>
    Shrinks,
}

/// <summary>Shows a text. All sizes are in canvas units.</summary>
public sealed partial class Label : Graphic, IContent
{
    private string text = "";
    private Font? font;
    private float size = 24;
    private float lineHeight;
    private bool wraps;
    private Overflow overflow;
    private Vector2 align = Anchor.Left;
    private float outline;
    private Color outlineColor = new(0.09f, 0.06f, 0.04f, 0.85f);
    private int visibleLetters = int.MaxValue;

    public string Text
    {
        get => text;
        set => SetContent(ref text, value ?? "");
    }

    public Font? Font
    {
        get => font;
        set => SetContent(ref font, value);
    }

    /// <summary>The font size, in canvas units.</summary>
    public float Size
    {
        get => size;
        set => SetContent(ref size, value);
    }

    /// <summary>Distance from one line to the next, in canvas units. 0 means 1.3 times the font size.</summary>
    public float LineHeight
    {
        get => lineHeight > 0 ? lineHeight : size * 1.3f;
        set => SetContent(ref lineHeight, value);
    }

    /// <summary>Whether lines that are too long for the element are wrapped.</summary>
    public bool Wraps
    {
        get => wraps;
        set => SetContent(ref wraps, value);
    }

    public Overflow Overflow
    {
        get => overflow;
        set => SetContent(ref overflow, value);
    }

    /// <summary>The place of the text in its element, and of the lines in the text. One of the values of <see cref="Anchor"/>.</summary>
    public Vector2 Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Width of the outline around the letters, in canvas units. Keeps texts above the world readable.</summary>
    public float Outline
    {
        get => outline;
        set => Set(ref outline, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Set(ref outlineColor, value);
    }

    /// <summary>How many letters are visible, for texts that appear while they are spoken. Doesn't change the layout.</summary>
    public int VisibleLetters
    {
        get => visibleLetters;
        set => Set(ref visibleLetters, value);
    }

    public float WantedWidth => MathF.Ceiling(Measure(float.PositiveInfinity).Width * size + 0.01f);

    public float WantedHeight(float width) => Measure(wraps ? width : float.PositiveInfinity).Lines.Count * LineHeight;

    private void SetContent<T>(ref T field, T value)
    {
        if (!Set(ref field, value))
            return;
        measuredFor = float.NaN;
        fittedFor = new(float.NaN);
        if (RectTransform.Fit != Fit.None)
            RectTransform.ContentChanged();
    }
}

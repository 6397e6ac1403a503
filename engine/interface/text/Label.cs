using System.Numerics;

namespace Drelan.Engine;

/// <summary>What a text does that is too long for its element.</summary>
public enum Overflow
{
    /// <summary>Runs on beyond the edges.</summary>
    Shown,

    /// <summary>Ends in "…".</summary>
    Cut,

    /// <summary>Gets smaller, down to six tenths.</summary>
    Shrinks,
}

/// <summary>A text. Sizes are canvas units.</summary>
public sealed partial class Label : Graphic, IContent
{
    private string text = "";
    private Font? font;
    private float size = 24;
    private float lineHeight;
    private float spacing;
    private bool wraps;
    private Overflow overflow;
    private Vector2 align = Anchor.Left;
    private float outline;
    private Color outlineColor = new(0.09f, 0.06f, 0.04f, 0.85f);
    private float shadow;
    private int shown = int.MaxValue;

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

    /// <summary>Height of the typeface's square.</summary>
    public float Size
    {
        get => size;
        set => SetContent(ref size, value);
    }

    /// <summary>From one line to the next; 0 takes 1.3 times the size.</summary>
    public float LineHeight
    {
        get => lineHeight > 0 ? lineHeight : size * 1.3f;
        set => SetContent(ref lineHeight, value);
    }

    /// <summary>Added between letters.</summary>
    public float Spacing
    {
        get => spacing;
        set => SetContent(ref spacing, value);
    }

    /// <summary>Goes on in the next line where the element ends.</summary>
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

    /// <summary>Where the text stands in its element, and its lines in the text: one of <see cref="Anchor"/>.</summary>
    public Vector2 Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Width of a line around the letters, for texts over the world.</summary>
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

    /// <summary>How far below the text its shadow lies; 0 has none.</summary>
    public float Shadow
    {
        get => shadow;
        set => Set(ref shadow, value);
    }

    /// <summary>How many letters are seen yet, for texts that appear as they are spoken. It moves nothing.</summary>
    public int Shown
    {
        get => shown;
        set => Set(ref shown, value);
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

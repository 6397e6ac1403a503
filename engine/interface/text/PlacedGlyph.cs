namespace Drelan.Engine;

/// <summary>A glyph of a text, with lengths as shares of the letters' size.</summary>
internal record struct PlacedGlyph
{
    public FontFace Face;

    /// <summary>Its number in the typeface.</summary>
    public int Index;

    /// <summary>The first letter of the text that it stands for.</summary>
    public int Letter;

    public float Advance;

    /// <summary>From the pen; once it is laid out, from the left of its line.</summary>
    public float X;

    public float Y;

    public int Line;
}

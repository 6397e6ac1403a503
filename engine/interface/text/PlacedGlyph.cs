namespace Drelan.Engine;

/// <summary>A glyph of a text. All lengths are relative to the font size.</summary>
internal record struct PlacedGlyph
{
    public FontFace Face;

    /// <summary>The number of the glyph in the typeface.</summary>
    public int Index;

    /// <summary>Index in the text of the first letter that the glyph stands for.</summary>
    public int Letter;

    public float Advance;

    /// <summary>Distance from the pen to the glyph. In a finished layout, distance from the left end of the line.</summary>
    public float X;

    public float Y;

    public int Line;
}

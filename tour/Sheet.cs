namespace Drelan.Kesh.Tour;

/// <summary>All pictures side by side, each a third of its size.</summary>
internal static class Sheet
{
    private const int Shrink = 3;
    private const int Columns = 4;
    private const int Gap = 6;

    public static Picture Of(IReadOnlyList<Picture> pictures)
    {
        var width = pictures.Max(picture => picture.Width) / Shrink + Gap;
        var height = pictures.Max(picture => picture.Height) / Shrink + Gap;
        var columns = Math.Min(Columns, pictures.Count);
        var sheet = new Picture(columns * width + Gap, (pictures.Count + columns - 1) / columns * height + Gap);
        for (var i = 3; i < sheet.Pixels.Length; i += 4)
            sheet.Pixels[i] = 255;
        for (var i = 0; i < pictures.Count; i++)
            sheet.Paste(pictures[i], Gap + i % columns * width, Gap + i / columns * height, Shrink);
        return sheet;
    }
}

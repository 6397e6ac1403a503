namespace Drelan.Kesh.Tour;

/// <summary>Joins all pictures of a tour into one, side by side. They are shrunk, so that any viewer can open the sheet.</summary>
internal sealed class Sheet
{
    private const int Width = 320;
    private const int Height = 180;
    private const int Gap = 6;

    private readonly List<Picture> pictures = [];

    public int Count => pictures.Count;

    public void Add(Picture picture)
    {
        var shrink = (int)MathF.Ceiling(MathF.Max((float)picture.Width / Width, (float)picture.Height / Height));
        var small = new Picture(picture.Width / shrink, picture.Height / shrink);
        small.Paste(picture, 0, 0, shrink);
        pictures.Add(small);
    }

    public Picture Join()
    {
        var columns = (int)MathF.Ceiling(MathF.Sqrt(Count));
        var sheet = new Picture(columns * (Width + Gap) + Gap, (Count + columns - 1) / columns * (Height + Gap) + Gap);
        for (var i = 3; i < sheet.Pixels.Length; i += 4)
            sheet.Pixels[i] = 255;
        for (var i = 0; i < Count; i++)
            sheet.Paste(pictures[i], Gap + i % columns * (Width + Gap), Gap + i / columns * (Height + Gap));
        return sheet;
    }
}

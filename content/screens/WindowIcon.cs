using Drelan.Engine;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Draws the icon of the game's window: a red bird on linen, stitched like those on the screens.</summary>
public static class WindowIcon
{
    /// <summary>Width and height of the icon, and of a stitch, in pixels.</summary>
    private const int Size = 64, Stitch = 4;

    public static Picture Draw()
    {
        var bird = Embroidery.Bird.Make(new(Embroidery.Bird, Stitch));
        var (left, top) = ((Size - bird.Width) / 2, (Size - bird.Height) / 2);
        var icon = new Picture(Size, Size);
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var (column, line) = (x - left, y - top);
                var isBird = column >= 0 && column < bird.Width && line >= 0 && line < bird.Height;
                var color = Color.Lerp(Theme.Linen, Theme.Red, isBird ? bird.Coverage[line * bird.Width + column] / 255f : 0);
                byte[] pixel = [(byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255];
                pixel.CopyTo(icon.Pixels, (y * Size + x) * pixel.Length);
            }
        return icon;
    }
}

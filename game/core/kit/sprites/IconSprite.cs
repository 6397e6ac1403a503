using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// The shape of an icon, as a path in a square of 512 units. The key holds the size in pixels and the width of the outline in
/// tenths of a pixel.
/// </summary>
internal sealed class IconShape(string path) : IPixmapMaker
{
    private const float Square = 512;

    private Shape? shape;

    /// <summary>Returns the extra space on each side of the icon for an outline in tenths of a pixel. The result is in pixels.</summary>
    public static int RoomFor(int outline) => (int)MathF.Ceiling(outline / 10f) + 1;

    public Pixmap Make(PixmapKey key)
    {
        var room = RoomFor(key.B);
        var width = key.A + 2 * room;
        shape ??= Shape.FromPath(path);
        var picture = shape.Fill(width, width, key.A / Square, new Vector2(room));
        return key.B > 0 ? picture.Grow(key.B / 10f) : picture;
    }
}

/// <summary>An icon in the centre of its element.</summary>
/// <param name="tint">The colours of the icon, which then has a dark outline, too. Null uses the colour of the image.</param>
internal sealed class IconSprite(IconShape shape, IconTint? tint) : Sprite
{
    private const float Outline = 2.2f;
    private const float Drop = 2;

    private static readonly Color dark = Color.Hex("120C08");

    protected override void Paint(Painter painter, Rect area, Color color)
    {
        var size = (int)MathF.Min(area.Width, area.Height);
        if (size <= 0)
            return;
        if (tint is { } tones)
        {
            var outline = (int)(Outline * painter.Scale * 10);
            Draw(painter, area, size, outline, new(0, 0, 0, 0.43f * color.A), new(0, 0, 0, 0.43f * color.A),
                MathF.Max(1, MathF.Round(Drop * painter.Scale)));
            Draw(painter, area, size, outline, dark.WithAlpha(color.A), dark.WithAlpha(color.A), 0);
            Draw(painter, area, size, 0, tones.Top.Times(color), tones.Bottom.Times(color), 0);
        }
        else
            Draw(painter, area, size, 0, color, color, 0);
    }

    private void Draw(Painter painter, Rect area, int size, int outline, Color top, Color bottom, float drop)
    {
        var room = IconShape.RoomFor(outline);
        var left = MathF.Round(area.Centre.X - size / 2f) - room;
        var lower = MathF.Round(area.Centre.Y - size / 2f) - room - drop;
        painter.Draw(painter.Find(shape, size, outline), left, lower, top, bottom);
    }
}

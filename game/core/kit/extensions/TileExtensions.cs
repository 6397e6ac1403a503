namespace Drelan.Kesh.Common.Kit;

/// <summary>Creates tiles with a picture and a name, for building plans, looks, emotes, pets and graves.</summary>
public static class TileExtensions
{
    /// <summary>Background of a live view of a character or a thing.</summary>
    public static readonly Sprite Window = new LayeredSprite(
        new BoxSprite(Color.Hex("1A120D"), 10), new Inset(4, new GradientSprite(Color.Hex("3B4A36"), Color.Hex("1C1A13"))),
        new FrameSprite(Theme.OakEdge, 10));

    private static readonly Sprite back = new LayeredSprite(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.88f)), new Inset(4, new GradientSprite(Color.Hex("46352A"), Color.Hex("2A1E16"))),
        new StateSprite(new FrameSprite(Theme.OakEdge), hover: new FrameSprite(Theme.QuietCream)));

    /// <summary>Makes the element a tile with a picture, and its name on a strip below. The tile has the size of the element.</summary>
    /// <param name="picture">Fills the area above the name.</param>
    /// <param name="size">Font size of the name.</param>
    public static ObjectBuilder Tile(this ObjectBuilder cell, out Tile tile, Action<ObjectBuilder> picture, float size = 21)
    {
        cell.Picture(back, isHit: true).With<SlotWidget>().With(out tile);
        var made = tile;
        cell.Element("Picture", part => picture(part.Stretch(new Padding(6, 52, 6, 6))))
            .Element("Caption", part =>
            {
                part.Built.Rect().SetAnchors(new(0, 0), new(1, 0));
                part.Built.Rect().SetOffsets(new(5, 5), new(-5, 54));
                part.Picture(out var caption, null).Element("Name", text => text.Stretch(new Padding(6, 2))
                    .Bold("", size, Theme.Cream, Anchor.Centre).Wraps(size * 1.05f).Kept<Label>(label => made.Name = label));
                made.Caption = caption;
            })
            .Element("Choice", part => part.Picture(out var image, Surfaces.Chosen).Kept(_ => made.Choice = image));
        made.IsChosen = false;
        return cell;
    }

    /// <summary>Adds a small plate to the corner of a tile, for example with a price, a lock or a mark for new things.</summary>
    public static ObjectBuilder Badge(this ObjectBuilder cell, string? icon, string text = "", Color? back = null) =>
        cell.Element("Badge", badge =>
        {
            badge.Built.Rect().Pin(Anchor.TopRight, 9, 9, 0, 32);
            badge.Fits(Fit.Width).Row(gap: 6, padding: new(10, 0), align: Anchor.Centre)
                .Picture(new BoxSprite(back ?? Theme.Soot.WithAlpha(0.8f), 16));
            if (icon is not null)
                badge.Element("Icon", part => part.Size(24, 24).Icon(icon));
            if (text.Length > 0)
                badge.Element("Text", part => part.Size(0, 28).Fits(Fit.Width).Bold(text, 21, Theme.Cream));
        });

    /// <summary>Reduces the font size if the text is too long for the element.</summary>
    public static ObjectBuilder Shrinks(this ObjectBuilder text) => text.Label(label => label.Overflow = Overflow.Shrinks);

    /// <summary>Wraps the text at the width of the element, and reduces the font size if there are too many lines.</summary>
    public static ObjectBuilder Wraps(this ObjectBuilder text, float lineHeight) =>
        text.Label(label => (label.Wraps, label.LineHeight, label.Overflow) = (true, lineHeight, Overflow.Shrinks));
}

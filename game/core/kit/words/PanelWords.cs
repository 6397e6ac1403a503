namespace Drelan.Kesh.Common.Kit;

/// <summary>Surfaces and ornaments, as words that turn an element into one.</summary>
public static class PanelWords
{
    /// <summary>Shows a picture that fills the element.</summary>
    public static ObjectBuilder Picture(this ObjectBuilder element, Sprite? sprite, Color? color = null, bool isHit = false) =>
        element.With<Image>(image => (image.Sprite, image.Color, image.IsHit) = (sprite, color ?? Color.White, isHit));

    /// <inheritdoc cref="Picture(ObjectBuilder, Sprite, Color?, bool)"/>
    public static ObjectBuilder Picture(this ObjectBuilder element, out Image image, Sprite? sprite, Color? color = null, bool isHit = false)
    {
        element.Picture(sprite, color, isHit);
        image = element.Built.Get<Image>()!;
        return element;
    }

    /// <summary>An oak board with planks: tools and containers. Pointers stop at it.</summary>
    public static ObjectBuilder Board(this ObjectBuilder element) => element.Picture(Looks.Board, isHit: true);

    /// <summary>A smaller board from one piece.</summary>
    public static ObjectBuilder Plate(this ObjectBuilder element) => element.Picture(Looks.Plate, isHit: true);

    /// <summary>Linen: menus and speech.</summary>
    public static ObjectBuilder Linen(this ObjectBuilder element) => element.Picture(Looks.Linen, isHit: true);

    /// <summary>Parchment: quests and what is told about things.</summary>
    public static ObjectBuilder Parchment(this ObjectBuilder element) => element.Picture(Looks.Parchment, isHit: true);

    /// <summary>Darkens all that lies behind the screen, and keeps pointers from it.</summary>
    public static ObjectBuilder Dusk(this ObjectBuilder element, float strength = 0.62f) =>
        element.Picture(null, Color.Hex("0E0A07").WithAlpha(strength), isHit: true);

    /// <summary>An icon by its name, see <see cref="Icons"/>.</summary>
    public static ObjectBuilder Icon(this ObjectBuilder element, string name, Color? color = null) => element.Picture(Icons.Get(name), color);

    /// <summary>A band of embroidery along the longer side. At most one rich one on a screen.</summary>
    public static ObjectBuilder Stitched(this ObjectBuilder element, Embroidery pattern, float stitch = 4, Color? color = null) =>
        element.Picture(new StitchSprite(pattern, color ?? Dyes.Red, stitch));

    /// <summary>A thin line between two parts of a panel.</summary>
    public static ObjectBuilder Line(this ObjectBuilder element, Color? color = null) =>
        element.Picture(null, color ?? Dyes.Ink.WithAlpha(0.25f));
}

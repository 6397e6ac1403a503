namespace Drelan.Kesh.Common.Kit;

/// <summary>Gives elements a surface or an ornament.</summary>
public static class PanelExtensions
{
    /// <summary>Adds an <see cref="Image"/> with the sprite, which fills the element.</summary>
    public static ObjectBuilder Picture(this ObjectBuilder element, Sprite? sprite, Color? color = null, bool isHit = false) =>
        element.With<Image>(image => (image.Sprite, image.Color, image.IsHit) = (sprite, color ?? Color.White, isHit));

    /// <inheritdoc cref="Picture(ObjectBuilder, Sprite, Color?, bool)"/>
    public static ObjectBuilder Picture(
        this ObjectBuilder element, out Image image, Sprite? sprite, Color? color = null, bool isHit = false)
    {
        element.Picture(sprite, color, isHit);
        image = element.Built.Get<Image>()!;
        return element;
    }

    /// <summary>Makes the element an oak board with planks, for tools and containers. It blocks pointers.</summary>
    public static ObjectBuilder Board(this ObjectBuilder element) => element.Panel(Surfaces.Board);

    /// <summary>Makes the element a small board without planks. It blocks pointers.</summary>
    public static ObjectBuilder Plate(this ObjectBuilder element) => element.Picture(Surfaces.Plate, isHit: true);

    /// <summary>Makes the element a linen cloth, for menus and speech. It blocks pointers.</summary>
    public static ObjectBuilder Linen(this ObjectBuilder element) => element.Panel(Surfaces.Linen);

    /// <summary>Makes the element a sheet of parchment, for quests and descriptions. It blocks pointers.</summary>
    public static ObjectBuilder Parchment(this ObjectBuilder element) => element.Panel(Surfaces.Parchment);

    /// <summary>Darkens everything behind the element and blocks pointers.</summary>
    public static ObjectBuilder Dusk(this ObjectBuilder element, float strength = 0.62f) =>
        element.Picture(null, Color.Hex("0E0A07").WithAlpha(strength), isHit: true);

    /// <summary>Presses a key when a finger taps the element. See <see cref="FingerKey"/>.</summary>
    public static ObjectBuilder TapsKey(this ObjectBuilder element, Key key) =>
        (element.Built.Get<Graphic>() is null ? element.Picture(null, Color.Clear, isHit: true) : element)
            .With<FingerKey>(made => made.Key = key);

    /// <summary>Shows an icon. <see cref="Icons"/> lists the names.</summary>
    public static ObjectBuilder Icon(this ObjectBuilder element, string name, Color? color = null) =>
        element.Picture(Icons.Get(name), color);

    /// <summary>Shows a band of embroidery along the longer side of the element. Use at most one rich pattern on a screen.</summary>
    public static ObjectBuilder Stitched(this ObjectBuilder element, Embroidery pattern, float stitch = 4, Color? color = null) =>
        element.Picture(new StitchSprite(pattern, color ?? Theme.Red, stitch));

    /// <summary>Makes the element a thin line between two parts of a panel.</summary>
    public static ObjectBuilder Line(this ObjectBuilder element, Color? color = null) =>
        element.Picture(null, color ?? Theme.Ink.WithAlpha(0.25f));

    /// <summary>Adds a surface that blocks pointers. Everything on it <see cref="RectTransform.Mirrors"/>.</summary>
    private static ObjectBuilder Panel(this ObjectBuilder element, Sprite look) => element.Picture(look, isHit: true).Mirrors();
}

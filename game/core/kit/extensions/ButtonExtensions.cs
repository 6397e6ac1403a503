namespace Drelan.Kesh.Common.Kit;

public enum ButtonKind
{
    /// <summary>For the one main action of a screen.</summary>
    Red,

    Oak,

    /// <summary>For buttons on linen or parchment.</summary>
    Outlined,
}

/// <summary>Creates buttons with a text, an icon or both.</summary>
public static class ButtonExtensions
{
    private const float IconShare = 1.25f;

    public static ObjectBuilder Button(
        this ObjectBuilder element, ButtonKind kind, string text, string? icon = null, float size = 28, Action? clicked = null) =>
        element.Button(out _, kind, text, icon, size, clicked);

    public static ObjectBuilder Button(this ObjectBuilder element, out Button button, ButtonKind kind, string text, string? icon = null,
        float size = 28, Action? clicked = null)
    {
        element.Picture(LookOf(kind), isHit: true).With(out button, button =>
        {
            button.Clicked = clicked;
            // A disabled main action still tells what is missing, so it has to stay readable.
            if (kind == ButtonKind.Red)
                button.DisabledAlpha = 0.85f;
        });
        return element.Element("Face", face =>
        {
            face.Mirrors().Row(gap: 12, padding: new(12, 0), align: Anchor.Centre);
            if (icon is not null)
                face.Element("Icon", part => part.Size(size * IconShare, size * IconShare).Icon(icon, InkOf(kind)).HoverInk(kind));
            if (text.Length > 0)
                face.Element("Text", part => part.Size(0, size * 1.3f).Fits(Fit.Width).Bold(text, size, InkOf(kind)).HoverInk(kind));
        });
    }

    /// <summary>Creates a button that consists of an icon without a background.</summary>
    public static ObjectBuilder IconButton(
        this ObjectBuilder element, out Button button, string icon, Color? color = null, Action? clicked = null) =>
        element.Icon(icon, color ?? Theme.QuietCream).Seen(image => (image.IsHit, image.HoverColor) = (true, Theme.Honey))
            .With(out button, button => button.Clicked = clicked);

    /// <summary>Changes the <see cref="Image"/> of the element, which must exist already.</summary>
    public static ObjectBuilder Seen(this ObjectBuilder element, Action<Image> change)
    {
        change(element.Built.Get<Image>()!);
        return element;
    }

    /// <summary>Returns the label of a button that was created by this class, or null if it has only an icon.</summary>
    public static Label? Caption(this Button button) => button.SceneObject.Find("Face/Text")?.Get<Label>();

    private static Sprite LookOf(ButtonKind kind) => kind switch
    {
        ButtonKind.Red => Surfaces.RedButton,
        ButtonKind.Oak => Surfaces.OakButton,
        _ => Surfaces.OutlinedButton,
    };

    private static Color InkOf(ButtonKind kind) => kind == ButtonKind.Outlined ? Theme.Ink : Theme.Cream;

    private static ObjectBuilder HoverInk(this ObjectBuilder element, ButtonKind kind)
    {
        if (kind == ButtonKind.Outlined)
            element.Built.Get<Graphic>()!.HoverColor = Theme.Red;
        return element;
    }
}

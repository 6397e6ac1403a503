using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Texts by their use.</summary>
public static class TextWords
{
    /// <summary>The plain word; the others choose typeface and size for it.</summary>
    public static ObjectBuilder Text(this ObjectBuilder element, string text, float size = 24, Color? color = null, Font? font = null, Vector2? align = null) =>
        element.Text(out _, text, size, color, font, align);

    public static ObjectBuilder Text(this ObjectBuilder element, out Label label, string text, float size = 24, Color? color = null, Font? font = null, Vector2? align = null) =>
        element.With(out label, label =>
        {
            (label.Text, label.Size, label.Font) = (text, size, font ?? Fonts.Text);
            (label.Color, label.Align) = (color ?? Dyes.Ink, align ?? Anchor.Left);
        });

    /// <summary>The title of a screen or a part of it.</summary>
    public static ObjectBuilder Title(this ObjectBuilder element, string text, float size = 38, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color ?? Dyes.Cream, Fonts.Title, align);

    /// <summary>The name of a thing or a person.</summary>
    public static ObjectBuilder Name(this ObjectBuilder element, string text, float size = 30, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, Fonts.Name, align);

    /// <summary>Numbers, and whatever has to be seen at a glance.</summary>
    public static ObjectBuilder Bold(this ObjectBuilder element, string text, float size = 24, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, Fonts.Bold, align);

    /// <summary>Several lines, as wide as the element.</summary>
    public static ObjectBuilder Paragraph(this ObjectBuilder element, string text, float size = 24, float lineHeight = 0, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, align: align ?? Anchor.TopLeft).Label(label => (label.Wraps, label.LineHeight) = (true, lineHeight));

    /// <summary>Light letters with a dark edge, for texts over the world.</summary>
    public static ObjectBuilder OverWorld(this ObjectBuilder element) =>
        element.Label(label => (label.Outline, label.OutlineColor) = (2, Dyes.Soot.WithAlpha(0.85f)));

    /// <summary>Shows a short text beside the pointer while it rests here.</summary>
    public static ObjectBuilder Hinted(this ObjectBuilder element, string text) => element.With<Hint>(hint => hint.Text = text);

    /// <summary>Changes the text that the element has.</summary>
    public static ObjectBuilder Label(this ObjectBuilder element, Action<Label> change)
    {
        change(element.Built.Get<Label>()!);
        return element;
    }
}

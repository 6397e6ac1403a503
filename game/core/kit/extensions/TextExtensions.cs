using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Adds texts to elements, in the font and size of their purpose.</summary>
public static class TextExtensions
{
    /// <summary>Adds a text. The other methods call this one with their own font and size.</summary>
    public static ObjectBuilder Text(
        this ObjectBuilder element, string text, float size = 24, Color? color = null, Font? font = null, Vector2? align = null) =>
        element.Text(out _, text, size, color, font, align);

    public static ObjectBuilder Text(this ObjectBuilder element, out Label label, string text, float size = 24, Color? color = null,
        Font? font = null, Vector2? align = null) =>
        element.With(out label, label =>
        {
            (label.Text, label.Size, label.Font) = (text, size, font ?? Fonts.Text);
            (label.Color, label.Align) = (color ?? Theme.Ink, align ?? Anchor.Left);
        });

    /// <summary>Adds the title of a screen or of a part of it.</summary>
    public static ObjectBuilder Title(
        this ObjectBuilder element, string text, float size = 38, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color ?? Theme.Cream, Fonts.Title, align);

    /// <summary>Adds the name of a thing or a person.</summary>
    public static ObjectBuilder Name(
        this ObjectBuilder element, string text, float size = 30, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, Fonts.Name, align);

    /// <summary>Adds a number or another text that has to be read at a glance.</summary>
    public static ObjectBuilder Bold(
        this ObjectBuilder element, string text, float size = 24, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, Fonts.Bold, align);

    /// <summary>Adds a text that wraps at the width of the element.</summary>
    public static ObjectBuilder Paragraph(
        this ObjectBuilder element, string text, float size = 24, float lineHeight = 0, Color? color = null, Vector2? align = null) =>
        element.Text(text, size, color, align: align ?? Anchor.TopLeft).Label(label =>
            (label.Wraps, label.LineHeight) = (true, lineHeight));

    /// <summary>Gives the text a dark outline, so that it can be read over the world.</summary>
    public static ObjectBuilder OverWorld(this ObjectBuilder element) =>
        element.Label(label => (label.Outline, label.OutlineColor) = (2, Theme.Soot.WithAlpha(0.85f)));

    /// <summary>Shows a short text beside the pointer while it rests on the element.</summary>
    public static ObjectBuilder WithTooltip(this ObjectBuilder element, string text) =>
        element.With<Tooltip>(tooltip => tooltip.Text = text);

    /// <summary>Changes the <c>Label</c> component of the element, which must exist already.</summary>
    public static ObjectBuilder Label(this ObjectBuilder element, Action<Label> change)
    {
        change(element.Built.Get<Label>()!);
        return element;
    }
}

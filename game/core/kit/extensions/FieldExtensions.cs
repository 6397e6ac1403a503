namespace Drelan.Kesh.Common.Kit;

/// <summary>Creates text fields.</summary>
public static class FieldExtensions
{
    /// <summary>Creates a text field with one line, for linen or parchment.</summary>
    /// <param name="hint">Text that is visible while the field is empty.</param>
    public static ObjectBuilder Field(this ObjectBuilder element, out InputField field, string hint = "", string text = "", float size = 28)
    {
        element.Picture(Surfaces.Field, isHit: true).With(out field, field => (field.Text, field.CaretColor) = (text, Theme.Red));
        var made = field;
        return element
            .Element("Hint", part => part.Stretch(new Padding(20, 0)).Text(hint, size, Theme.QuietInk)
                .Kept(built => made.Hint = built))
            .Element("Text", part => part.Stretch(new Padding(20, 0)).Text(out var label, text, size, font: Fonts.Bold)
                .Kept(_ => made.Label = label));
    }

    /// <summary>Shows at the right end of a text field how many letters it has, and how many it can have.</summary>
    public static ObjectBuilder Counted(this ObjectBuilder field)
    {
        var input = field.Built.Get<InputField>()!;
        input.Label!.Rect().Stretch(new Padding(20, 0, 68, 0));
        return field.Element("Count", part => part.Pin(Anchor.Right, 14, 0, 50, 30)
            .Text(out var label, "", 20, Theme.QuietInk, align: Anchor.Right).Kept(_ => input.Count = label));
    }
}

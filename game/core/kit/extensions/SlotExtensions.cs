namespace Drelan.Kesh.Common.Kit;

/// <summary>Creates slots, bars and key caps.</summary>
public static class SlotExtensions
{
    /// <summary>Makes the element a slot for an item. The slot has the size of the element.</summary>
    /// <param name="ghost">Name of the icon that shows which kind of item belongs in the slot.</param>
    public static ObjectBuilder Slot(this ObjectBuilder element, out ItemSlot slot, string? ghost = null)
    {
        element.Picture(Surfaces.Slot, isHit: true).With<SlotWidget>().With(out slot);
        var made = slot;
        element
            .Element("Ghost", part => part.Within(0.2f).Picture(
                out var image, ghost is null ? null : Icons.Get(ghost), Theme.Cream.WithAlpha(0.16f)).Kept(_ => made.Ghost = image))
            .Element("Icon", part => part.Within(0.17f).Picture(out var image, null).Kept(_ => made.Icon = image))
            .Element("Wear", part =>
            {
                part.Picture(null, Color.Hex("120C08")).Built.Rect().SetAnchors(new(0.12f, 0), new(0.88f, 0));
                part.Built.Rect().SetOffsets(new(0, 9), new(0, 14));
                part.Element("Left", left => left.Picture(out var image, null).Kept(_ => made.Wear = image));
            })
            .Element("Count", part => part.Stretch(new Padding(6, 4, 9, 6))
                .Text(out var label, "", 22, Theme.Cream, Fonts.Bold, Anchor.BottomRight)
                .Label(text => (text.Outline, text.OutlineColor) = (2, Color.Hex("120C08")))
                .Kept(_ => made.Count = label))
            .Element("Choice", part => part.Picture(out var image, Surfaces.Chosen).Kept(_ => made.Choice = image));
        made.IsChosen = false;
        made.Clear();
        return element;
    }

    /// <summary>Creates a bar with marks at each fifth, and a label for its value at the right end.</summary>
    public static ObjectBuilder Bar(this ObjectBuilder element, out ValueBar bar, Color top, Color bottom)
    {
        element.Picture(new BoxSprite(Theme.Soot.WithAlpha(0.82f), 6)).With(out bar);
        var made = bar;
        element
            .Element("Fill", part => part.Stretch(4).Picture(out var image, new LiquidSprite(top, bottom)).Kept(_ => made.Fill = image))
            .Element("Edge", part => part.Picture(new NotchedFrame()))
            .Element("Value", part => part.Stretch(new Padding(0, 0, 12, 0))
                .Text(out var label, "", 20, Theme.Cream, Fonts.Bold, Anchor.Right).OverWorld().Kept(_ => made.Text = label));
        return element;
    }

    /// <summary>Creates a thin bar without a frame, for example for the progress of a task or the health of a friend.</summary>
    public static ObjectBuilder ThinBar(this ObjectBuilder element, out ValueBar bar, Color fill, Color back)
    {
        element.Picture(new BoxSprite(back, 6)).With(out bar);
        var made = bar;
        return element.Element("Fill", part => part.Picture(out var image, new BoxSprite(fill, 6)).Kept(_ => made.Fill = image));
    }

    /// <summary>Shows a key of the keyboard, as wide as its name.</summary>
    /// <param name="key">See <see cref="KeyName.Key"/>.</param>
    public static ObjectBuilder Key(this ObjectBuilder element, string key, float size = 34) =>
        element.Size(Math.Max(size, key.Length * size * 0.36f + size * 0.5f), size).Picture(Surfaces.Key)
            .Element("Name", name => name.Bold(key, size * 0.66f, Theme.Ink, Anchor.Centre)
                .With<KeyName>(made => made.Key = key))
            .With<CapFace>();

    /// <summary>Leaves a part of the parent free on each side, from 0 to 0.5 of its size.</summary>
    private static ObjectBuilder Within(this ObjectBuilder element, float share)
    {
        element.Built.Rect().SetAnchors(new(share), new(1 - share));
        element.Built.Rect().SetOffsets(default, default);
        return element;
    }
}

using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Customization;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen for the player's own look, and for the emotes that he has at hand.</summary>
internal static class LooksScreen
{
    /// <summary>Text keys of the filters, in the order of <see cref="CustomizationTab"/>.</summary>
    private static readonly string[] kinds =
        ["KIND EMOTES", "KIND BEARDS", "KIND HAIR", "KIND EYEBROWS", "KIND HAIR COLOUR", "KIND BEARD COLOUR"];

    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<CustomizationView>(out var view)
            .Gallery(out var gallery, [("comb", "MY LOOK")], kinds, columns: 5, actions => actions
                .Element("Wear", button => button.Pin(Anchor.Bottom, 0, 0, 482, 74)
                    .Button(out var wear, ButtonKind.Red, "LOOK WEAR", "comb", 30)
                    .Kept(_ => view.ApplyButton = wear))
                .Element("At hand", part => AtHand(part, view)))
            .Purse(out var gems);
        (view.Gallery, view.Gems) = (gallery, gems);
    }

    private static void AtHand(ObjectBuilder part, CustomizationView view)
    {
        var slots = new List<ItemSlot>();
        part.Kept(built => view.AssignPanel = built)
            .Element("Text", text => text.Pin(Anchor.Bottom, 0, 120, 470, 70).Paragraph("", 24, 0, Theme.QuietInk, Anchor.Centre).Wraps(28)
                .Label(label => view.AssignText = label))
            .Element("Places", row =>
            {
                // In the order of their keys, as on the bar in the game.
                row.Pin(Anchor.Bottom, 0, 0, 482, 108).Mirrors(false).Row(gap: 18, align: Anchor.Centre);
                for (var i = 0; i < 4; i++)
                    row.Element($"{i + 1}", cell => cell.Size(104, 104).Slot(out var slot, "open-palm")
                        .Kept<ItemSlot>(_ => slots.Add(slot)));
            });
        view.EmotionAssignSlots = slots;
    }
}

using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screens for crafting by hand, and at a workbench or a fire.</summary>
internal static class CraftScreens
{
    public static void BuildByHand(ObjectBuilder screen)
    {
        screen.Inactive().With<CraftView>(out var view).Element("Dusk", shade => shade.Dusk().TapsKey(Key.Escape));
        screen.Board(board => board
            .Element("Recipes", part => part.Pin(Anchor.BottomLeft, 0, 0, 1090, 806).Heading("RECIPES")
                .Element("List", window => window.Stretch(new Padding(0, 0, 0, 68)).Recipes(out var list, cell: 146, columns: 7)
                    .Kept(_ => view.Recipes = list)))
            .Element("Recipe", place => place.Pin(Anchor.TopRight, 0, 14, 530, 792).Parchment()
                .Element("Card", paper => paper.Recipe(out var card).Kept(_ => view.Card = card)
                    .Element("Hindrance", text => text.Pin(Anchor.Bottom, 0, 36, 470, 60).Bold("", 27, Theme.Red, Anchor.Centre)
                        .Label(label => view.Hindrance = label))
                    .Element("Made", text => text.Pin(Anchor.Bottom, 0, 116, 470, 40).Bold("", 27, Theme.DeepMoss, Anchor.Centre)
                        .Label(label => view.Made = label))
                    .Element("Progress", bar => bar.Pin(Anchor.Bottom, 0, 108, 470, 14)
                        .ThinBar(out var progress, Theme.Honey, Theme.Ink.WithAlpha(0.2f)).Kept(_ => view.Progress = progress))
                    .Element("Craft", button => button.Pin(Anchor.Bottom, 0, 26, 470, 72)
                        .Button(out var craft, ButtonKind.Red, "Create", "hammer-nails", 30).Kept(_ => view.CraftButton = craft)
                        .Tracked(TrackUIElement.CraftChooseButtonTrack)))));
        screen.Element("Lock", part => view.LockPanel = part.Picture(null, Color.Clear, isHit: true).Inactive());
    }

    public static void BuildAtWorkbench(ObjectBuilder screen)
    {
        screen.Inactive().With<WorkbenchCraftView>(out var view).Element("Dusk", shade => shade.Dusk().TapsKey(Key.Escape));
        var queue = new List<CraftQueueSlot>();
        screen.Board(board => board
            .Element("Recipes", part => part.Pin(Anchor.BottomLeft, 0, 0, 590, 806)
                .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, 560, 66).Title("").Label(label => view.Title = label))
                .Element("List", window => window.Stretch(new Padding(0, 0, 0, 68)).Recipes(out var list, cell: 108, columns: 5)
                    .Kept(_ => view.Recipes = list)))
            .Element("Recipe", place => place.Pin(Anchor.BottomLeft, 606, 0, 530, 792).Parchment()
                .Element("Card", paper => paper.Recipe(out var card).Kept(_ => view.Card = card)
                    .Element("Amount", text => text.Pin(Anchor.BottomLeft, 30, 196, 70, 44).Bold("1", 34, align: Anchor.Centre)
                        .Label(label => view.AmountText = label))
                    .Element("Slider", slide => slide.Pin(Anchor.BottomRight, 30, 196, 380, 44).Slide(out var slider)
                        .Kept(_ => view.Amount = slider))
                    .Element("Hindrance", text => text.Pin(Anchor.Bottom, 0, 76, 470, 60).Bold("", 27, Theme.Red, Anchor.Centre)
                        .Label(label => view.Hindrance = label))
                    .Element("Craft", button => button.Pin(Anchor.Bottom, 0, 104, 470, 72)
                        .Button(out var craft, ButtonKind.Red, "CRAFT", "hammer-nails", 30).Kept(_ => view.CraftButton = craft))
                    .Element("At once", button => button.Pin(Anchor.Bottom, 0, 26, 470, 62)
                        .Button(out var instant, ButtonKind.Outlined, "AT ONCE", "cut-diamond", 26)
                        .Kept(_ => view.InstantButton = instant))))
            .Element("Queue", part =>
            {
                part.Pin(Anchor.BottomRight, 0, 0, 510, 806).Heading("QUEUE")
                    .Element("Into", text => text.Pin(Anchor.TopRight, 4, 4, 176, 58)
                        .Text("", 22, Theme.Honey, align: Anchor.Right).Label(label => view.Into = label)).Element("Rows", rows =>
                {
                    rows.Stretch(new Padding(0, 0, 0, 68)).Column(gap: 12);
                    for (var i = 0; i < WorkbenchInstance.MaxQueue; i++)
                        rows.Element($"{i + 1}", row => queue.Add(Row(row)));
                });
            }));
        screen.Purse(out var gems);
        (view.Queue, view.Gems) = (queue, gems);
    }

    private static ObjectBuilder Recipes(this ObjectBuilder window, out RecipeList list, float cell, int columns)
    {
        RecipeList made = null!;
        window.Scrolls(out _, content => content.Grid(cell, gap: 10, columns)
            .With(out made, recipes => recipes.Cell = ItemParts.RecipeCell));
        list = made;
        return window;
    }

    private static CraftQueueSlot Row(ObjectBuilder row)
    {
        row.Size(0, 112).Picture(new BoxSprite(Color.Hex("1A120D").WithAlpha(0.45f))).With<CraftQueueSlot>(out var slot)
            .Element("Slot", part => part.Pin(Anchor.Left, 10, 0, 92, 92).Slot(out var face).Kept(_ => slot.Face = face)
                // The picture can't be pressed, so Tab passes over it.
                .Kept<SlotWidget>(picture => (picture.Interactable, picture.DisabledAlpha) = (false, 1)))
            .Element("Content", content => slot.Content = content.Stretch(new Padding(116, 0, 10, 0))
                .Element("Name", text => text.Pin(Anchor.TopLeft, 0, 12, 250, 34).Bold("", 25, Theme.Cream)
                    .Label(label => slot.Name = label))
                .Element("Time", text => text.Pin(Anchor.TopRight, 44, 12, 90, 34).Text("", 24, Theme.QuietCream, align: Anchor.Right)
                    .Label(label => slot.Time = label))
                .Element("Progress", bar => bar.Pin(Anchor.Left, 0, 0, 374, 10).ThinBar(out var progress, Theme.Honey, Theme.Soot)
                    .Kept(_ => slot.Progress = progress))
                .Element("Amount", button => button.Pin(Anchor.BottomRight, 0, 8, 150, 38)
                    .Button(out var amount, ButtonKind.Oak, "AMOUNT", size: 21).Translated().Kept(_ => slot.AmountButton = amount))
                .Element("Instant", button => button.Pin(Anchor.BottomLeft, 0, 8, 120, 38)
                    .Button(out var instant, ButtonKind.Oak, "0", "cut-diamond:gem", 21).Kept(_ => slot.InstantButton = instant))
                .Element("Cancel", icon => icon.Pin(Anchor.TopRight, 4, 12, 28, 28).IconButton(out var cancel, "cancel")
                    .Kept(_ => slot.CancelButton = cancel))
                .Element("Claim", button => button.Pin(Anchor.BottomRight, 0, 8, 200, 44)
                    .Button(out var claim, ButtonKind.Red, "TAKE", "grab", 24).Translated().Kept(_ => slot.ClaimButton = claim)));
        return slot;
    }
}

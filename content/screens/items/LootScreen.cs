using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen of what lies nearby, beside what the player carries.</summary>
internal static class LootScreen
{
    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<LootView>(out var view).Element("Dusk", shade => shade.Dusk(0.4f));
        screen.Element("Board", board => board.Pin(Anchor.Centre, 0, 0, 1290, 760).Board()
            .Element("Band", band => band.Pin(Anchor.Top, 0, 12, 1230, 30)
                .Stitched(Embroidery.Rhombs, 3.4f, Color.Hex("B5402F").WithAlpha(0.9f)))
            .Element("Ground", ground => ground.Pin(Anchor.TopLeft, 34, 54, 460, 660).Heading("Loot")
                .Element("Slots", window => window.Stretch(new Padding(0, 90, 0, 68)).Items(out var grid, cell: 104, columns: 4)
                    .Kept(_ => view.Ground = grid))
                .Element("Take all", button => button.Pin(Anchor.BottomLeft, 0, 0, 446, 64)
                    .Button(out var all, ButtonKind.Red, "TAKE_ALL", "grab").Translated().Kept(_ => view.TakeAllButton = all)))
            .Element("Bag", bag => bag.Pin(Anchor.TopRight, 34, 54, 690, 660).Heading("BAG")
                .Element("Slots", window => window.Stretch(new Padding(0, 90, 0, 68)).Items(out var grid).Kept(_ => view.Bag = grid))
                .Element("Divide", button => button.Pin(Anchor.BottomLeft, 0, 0, 200, 60).Button(out var divide, ButtonKind.Oak, "SPLIT")
                    .Translated().Kept(_ => view.DivideButton = divide))
                .Element("Trash", button => button.Pin(Anchor.BottomLeft, 214, 0, 200, 60).Button(out var trash, ButtonKind.Oak, "DROP")
                    .Translated().Kept(_ => view.TrashButton = trash)))
            .Element("Close", icon => icon.Pin(Anchor.TopRight, 20, 54, 34, 34).IconButton(out _, "cancel", clicked: view.Close)));
    }
}

using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>What opens over the screens for items: the card of an item, and the question how many to move.</summary>
internal static class ItemPopups
{
    public static void BuildInfo(ObjectBuilder screen)
    {
        screen.Inactive().With<ItemInfoView>(out var view)
            .Element("Dusk", shade => shade.Dusk(0.35f).With<Button>(button => (button.PressedOffset, button.Clicked) = (0, view.Close)))
            .Element("Paper", paper => paper.Pin(Anchor.Centre, 0, 0, 430, 640).Parchment().About(out var card).Kept(_ => view.Card = card)
                .Element("Close", icon => icon.Pin(Anchor.TopRight, 16, 16, 30, 30)
                    .IconButton(out _, "cancel", Theme.QuietInk, view.Close)));
    }

    public static void BuildAmount(ObjectBuilder screen)
    {
        screen.Inactive().With<StackSplitPopup>(out var view)
            .Element("Dusk", shade => shade.Dusk(0.35f).With<Button>(button => (button.PressedOffset, button.Clicked) = (0, view.Close)))
            .Element("Plate", plate => plate.Pin(Anchor.Centre, 0, 0, 560, 320).Plate().Mirrors()
                .Element("Title", text => text.Pin(Anchor.Top, 0, 12, 480, 62).Title("HOW_MANY", 34, align: Anchor.Centre).Translated())
                .Element("Icon", icon => icon.Pin(Anchor.TopLeft, 150, 84, 84, 84).Picture(out var image, null)
                    .Kept(_ => view.Icon = image))
                .Element("Amount", text => text.Pin(Anchor.TopLeft, 256, 84, 200, 84).Bold("", 54, Theme.Cream)
                    .Label(label => view.Amount = label))
                .Element("Minus", button => button.Pin(Anchor.TopLeft, 36, 184, 52, 48)
                    .Button(ButtonKind.Oak, "−", size: 30, clicked: view.Minus))
                .Element("Slider", slide => slide.Pin(Anchor.Top, 0, 184, 350, 48).Slide(out var slider).Kept(_ => view.Slider = slider))
                .Element("Plus", button => button.Pin(Anchor.TopRight, 36, 184, 52, 48)
                    .Button(ButtonKind.Oak, "+", size: 30, clicked: view.Plus))
                .Element("Apply", button => button.Pin(Anchor.Bottom, 0, 22, 240, 58).Button(out var apply, ButtonKind.Red, "OK")
                    .Translated().Kept(_ => apply.Clicked = view.Apply).With<DefaultButton>()));
    }

    /// <summary>Adds the tabs that lead from one big screen to the next.</summary>
    public static void BuildTabs(ObjectBuilder screen)
    {
        var group = new ToggleGroup();
        var buttons = new List<ToolBarButton>();
        screen.Inactive().Mirrors().With<PanelSwitcherToolBar>(out var bar)
            .Element("Tabs", tabs => tabs.Pin(Anchor.Centre, -230, 468, 1200, 84).Row(gap: 10, stretches: true)
            .Element("Bag", tab => Add(tab, ToolBarCategory.Inventory, "BAG", "backpack", made => made.OpenInventory()))
            .Element("Crafting", tab => Add(tab, ToolBarCategory.Craft, "CRAFTING", "stone-crafting", made => made.OpenCraft()))
            .Element("Building", tab => Add(tab, ToolBarCategory.Build, "BUILDING", "hammer-nails", made => made.OpenBuild())));
        bar.Buttons = buttons;

        void Add(ObjectBuilder tab, ToolBarCategory category, string key, string icon, Action<PanelSwitcherToolBar> open)
        {
            tab.Tab(out var toggle, key, icon, group);
            foreach (var face in new[] { "On/Text", "Off/Text" })
                tab.Built.Find(face)!.Add<Global.Localization.LocalizedText>();
            buttons.Add(new(category, toggle, open));
        }
    }
}

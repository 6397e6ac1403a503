using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The corners of the game's screen: the map, the purse, the menu, and the quests.</summary>
internal static class HudCorner
{
    public static void Build(ObjectBuilder place, CommonGameView view, HudParts parts) => place
        .Element("Map", map => map.Pin(Anchor.TopRight, 30, 110, 260, 260).Kept(built => parts.MapContainer = built)
            .Element("Hoop", hoop => HudMap.Build(hoop, parts))
            .With<Button>(button => (button.Clicked, button.PressedOffset) = (view.OpenMapButtonClick, 0)))
        .Element("Menu", button => button.Pin(Anchor.TopRight, 30, 30, 64, 64).Picture(Surfaces.OakButton, isHit: true)
            .With<Button>(button => button.Clicked = view.OpenMenu)
            .Element("Icon", icon => icon.Stretch(14).Icon(ControlIcons.Menu, Theme.Cream))
            .Means(parts, "MENU", Anchor.Bottom, 0, -42, 110))
        .Element("Purse", purse => purse.Pin(Anchor.TopRight, 106, 36, 150, 52).Picture(Surfaces.RoundShade, isHit: true)
            .With<Button>(button => button.Clicked = view.OpenShopPanel)
            .Element("Gem", icon => icon.Pin(Anchor.Left, 14, 0, 32, 32).Icon("cut-diamond:gem"))
            .Element("Amount", text => text.Stretch(new Padding(54, 0, 16, 0)).Bold("", 24, Theme.Cream)
                .Kept<Label>(label => parts.Gems = label))
            .Means(parts, "Gems", Anchor.Left, -118, 0, 110))
        .Element("Quests", list => QuestCards.Build(list, parts))
        .Element("Upgrade", badge => badge.Pin(Anchor.Left, 36, 120, 300, 72).Plate().Inactive().Kept(built => parts.UpgradeBadge = built)
            .Element("Icon", icon => icon.Pin(Anchor.Left, 14, 0, 50, 50).Picture(out var image, null)
                .Kept<Image>(_ => parts.UpgradeIcon = image))
            .Element("Text", text => text.Stretch(new Padding(78, 0, 12, 0)).Bold("", 23, Theme.Cream)
                .Kept<Label>(label => parts.UpgradeText = label)));
}

using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.InApps;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The shop: looks, emotes and lost graves for gems.</summary>
internal static class ShopScreen
{
    private static readonly (string Icon, string Key)[] tabs = [("party-flags", "SHOP LOOKS"), ("tombstone", "SHOP GRAVES")];

    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().Mirrors().With<InAppStoreView>(out var view);
        (view.Customization, view.Graves) = (new(), new());
        screen
            .Element("Looks", shelf =>
            {
                shelf.Gallery(out var gallery, tabs, ["KIND EMOTES", "KIND HAIR", "KIND BEARDS"], columns: 5, actions =>
                    Looks(actions, view.Customization));
                (view.Gallery, view.Customization.Gallery) = (gallery, gallery);
            })
            .Element("Graves", shelf =>
            {
                shelf.Gallery(out var gallery, tabs, [], columns: 3, actions => Graves(actions, view.Graves));
                view.Graves.Gallery = gallery;
            })
            .Purse(out var gems);
        view.Gems = gems;
    }

    private static void Looks(ObjectBuilder actions, ShopCustomizationController shelf) => actions
        .Element("Note", text => text.Pin(Anchor.Bottom, 0, 86, 470, 70).Paragraph("", 23, 0, Theme.QuietInk, Anchor.Centre).Wraps(27)
            .Label(label => shelf.Note = label))
        .Element("Buy", button => button.Pin(Anchor.Bottom, 0, 0, 482, 74).Button(out var buy, ButtonKind.Red, " ", "cut-diamond", 29)
            .Kept(_ => shelf.BuyButton = buy))
        .Element("Wear", button => button.Pin(Anchor.Bottom, 0, 0, 482, 74).Button(out var wear, ButtonKind.Red, " ", size: 29)
            .Kept(_ => shelf.EquipButton = wear));

    private static void Graves(ObjectBuilder actions, ShopGravesController shelf) => actions
        .Element("Things", window => window.Pin(Anchor.Top, 0, 2, 482, 166).Items(out var things, cell: 78, columns: 5)
            .Kept(_ => shelf.Things = things))
        .Element("Buy", button => button.Pin(Anchor.Bottom, 0, 0, 482, 74).Button(out var buy, ButtonKind.Red, " ", "cut-diamond", 26)
            .Kept(_ => shelf.BuyButton = buy));
}

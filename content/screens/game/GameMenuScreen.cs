using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MenuUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The menu beside the running game, with the ways to other screens and out of the game. It looks like a towel.</summary>
internal static class GameMenuScreen
{
    /// <param name="hud">Gets the label that shows the code of the room.</param>
    public static void Build(ObjectBuilder screen, HudParts hud)
    {
        screen.With<GameplayMenuUiController>().With<GameplayMenuView>(out var view).Inactive();
        var parts = view.Parts = new();
        screen
            .Element("Outside", outside => outside.Picture(new HorizontalGradientSprite(Color.Clear, Color.Hex("0E0A07")
                .WithAlpha(0.55f)), isHit: true)
                .With<Button>(button => (button.Clicked, button.PressedOffset) = (view.ClosePanelButtonClick, 0)))
            .Element("Towel", towel =>
            {
                towel.Towel().Built.Rect().SetAnchors(new(1, 0), new(1, 1));
                towel.Built.Rect().SetOffsets(new(-620, 60), new(-120, 30));
                towel.With<SlideIn>(entrance => entrance.From = 1000);
                towel
                    .Element("Title", title => title.Pin(Anchor.Top, 0, 50, 440, 90).Title("Kesh", 84, Theme.Red, Anchor.Centre))
                    .Element("Thread", band => band.Pin(Anchor.Top, 0, 146, 360, 6)
                        .Stitched(Embroidery.Dashes, 4, Theme.Red.WithAlpha(0.8f)))
                    .Element("Ways", list => list.Pin(Anchor.Top, 0, 172, 412, 680).Column(gap: 8)
                        .Way("BACK TO GAME", "return-arrow", view.ClosePanelButtonClick, kind: ButtonKind.Red)
                        .Way("INVITE FRIENDS", "three-friends", view.InviteFriendsButtonClick, built => parts.Invite = built)
                        .Way("JOURNAL", "open-book", view.PhoneButtonClick)
                        .Way("MY LOOK", "comb", view.CustomizationButtonClick)
                        .Way("PETS", "fox", view.PetsButtonClick)
                        .Way("SHOP", "cut-diamond", view.ShopButtonClick)
                        .Way("OPTIONS", "cog", view.SettingsButtonClick)
                        .Way("OPEN WORLD", "three-friends", view.CreateOnlineButtonClick, built => parts.CreateOnline = built)
                        .Way("CLOSE WORLD", "campfire", view.CreateOfflineButtonClick, built => parts.CreateOffline = built)
                        .Way("CHANGE CODE", "key", view.CreateOnlineWithChangeRoomButtonClick, built => parts.ChangeRoom = built)
                        .Way("LEAVE GAME", "exit-door", view.ExitToMainMenuButtonClick)
                        .Element("Code", code => Code(code, view, hud)));
            });
    }

    private static ObjectBuilder Way(
        this ObjectBuilder list, string key, string icon, Action clicked, Action<SceneObject>? keep = null,
        ButtonKind kind = ButtonKind.Outlined) =>
        list.Element(key, row => row.Size(0, kind == ButtonKind.Red ? 60 : 48).Button(kind, key, icon, 25, clicked).Translated()
            .Kept(keep ?? (static _ => { })));

    private static void Code(ObjectBuilder code, GameplayMenuView view, HudParts hud) => code.Size(0, 90)
        .Kept(built => view.Parts.Code = built)
        .Element("Hint", text => text.Pin(Anchor.TopLeft, 0, 0, 400, 28).Bold("CODE FOR FRIENDS", 21, Theme.QuietInk).Translated())
        .Element("Field", field => field.Pin(Anchor.BottomLeft, 0, 0, 412, 60).Picture(Surfaces.Field, isHit: true)
            .With<Button>(button => button.Clicked = view.CopyCodeClick)
            .Element("Text", text => text.Stretch(new Padding(16, 0, 60, 0)).Bold("", 24, Theme.Ink)
                .Label(label => label.Overflow = Overflow.Cut).Kept<Label>(label => hud.GameId = label))
            .Element("Copy", icon => icon.Pin(Anchor.Right, 14, 0, 32, 32).Icon("papers", Theme.Red)));
}

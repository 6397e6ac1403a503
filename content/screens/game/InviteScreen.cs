using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.InviteFriend;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen with the code of the room, which explains how friends join with it.</summary>
internal static class InviteScreen
{
    private static readonly Sprite round =
        new LayeredSprite(new BoxSprite(Color.Hex("E3D6B8"), 42), new FrameSprite(Color.Hex("A8946C"), 42));

    public static void Build(ObjectBuilder screen)
    {
        screen.Inactive().With<InviteFriendUIController>().With<InviteFriendView>(out var view).Element("Dusk", shade => shade.Dusk(0.5f));
        var parts = view.Parts;
        screen
            .Element("Code", cloth => CodePanel(cloth.Kept(built => parts.CopyCodePanel = built), view))
            .Element("Alone?", cloth => Question(
                cloth.Kept(built => parts.InviteYesNo = built), view, "INVITE QUESTION", "OPEN WORLD", "three-friends",
                view.StartOnline, view.ClosePanel))
            .Element("New code?", cloth => Question(
                cloth.Kept(built => parts.ChangeCodeYesNo = built), view, "INVITE CHANGE QUESTION", "CHANGE CODE",
                "key", view.ChangeCode, view.OpenCopyCodePanel))
            .Element("Without friends?", cloth => Question(
                cloth.Kept(built => parts.MakeOfflineYesNo = built), view, "INVITE ALONE QUESTION",
                "CLOSE WORLD", "campfire", view.StartOffline, view.OpenCopyCodePanel));
    }

    private static void CodePanel(ObjectBuilder cloth, InviteFriendView view) => Cloth(cloth, view, 720)
        .Element("Text", text => text.Pin(Anchor.Top, 0, 106, 840, 36).Text("INVITE TEXT", 27, Theme.QuietInk, align: Anchor.Centre)
            .Shrinks().Translated())
        .Element("Code", field => field.Pin(Anchor.Top, 0, 156, 840, 76).Picture(Surfaces.Field, isHit: true)
            .Element("Text", text => text.Stretch(new Padding(16, 0)).Bold("", 33, align: Anchor.Centre).Shrinks()
                .Label(label => view.Parts.GameCodeText = label)))
        .Element("Server", text => text.Pin(Anchor.Top, 0, 238, 840, 32).Text("", 23, Theme.QuietInk, align: Anchor.Centre).Shrinks()
            .Label(label => view.Parts.AddressText = label))
        .Element("Copy", button => button.Pin(Anchor.Top, 0, 284, 420, 74)
            .Button(out var copy, ButtonKind.Red, "INVITE COPY", "papers", 30, view.CopyCode)
            .Kept(_ => view.Parts.CopyButton = copy))
        .Element("Steps", row => row.Pin(Anchor.Top, 0, 394, 880, 190).Row(align: Anchor.Top)
            .Element("1", step => Step(step, "envelope", "INVITE STEP 1"))
            .Element("To 2", Next)
            .Element("2", step => Step(step, "three-friends", "INVITE STEP 2"))
            .Element("To 3", Next)
            .Element("3", step => Step(step, "journey", "INVITE STEP 3")))
        .Element("Change", button =>
            Small(button, -216, "CHANGE CODE", "key", view.OpenChangeCodeYesNo, built => view.Parts.ChangeCodeButton = built))
        .Element("Alone", button =>
            Small(button, 216, "CLOSE WORLD", "campfire", view.OpenMakeOfflineYesNo, built => view.Parts.MakeOfflineButton = built))
        .Element("Leave", button =>
            Small(button, 0, "LEAVE GAME", "exit-door", view.ExitToMenu, built => view.Parts.DisconnectButton = built));

    private static void Question(
        ObjectBuilder cloth, InviteFriendView view, string text, string deed, string icon, Action yes, Action no) => Cloth(cloth, view, 400)
        .Element("Text", part => part.Pin(Anchor.Top, 0, 120, 780, 130).Paragraph(text, 30, 0, align: Anchor.Centre).Wraps(37).Translated())
        .Element("Yes", button => button.Pin(Anchor.Bottom, 176, 46, 400, 74).Button(ButtonKind.Red, deed, icon, 28, yes).Translated())
        .Element("No", button => button.Pin(Anchor.Bottom, -216, 46, 320, 74).Button(ButtonKind.Outlined, "NO", size: 28, clicked: no)
            .Translated());

    private static ObjectBuilder Cloth(ObjectBuilder cloth, InviteFriendView view, float height) => cloth
        .Pin(Anchor.Centre, 0, 0, 1040, height).Linen()
        .With<SlideIn>(entrance => entrance.From = 300)
        .Element("Left", band => band.Pin(Anchor.Left, 18, 0, 45, height - 60).Stitched(Embroidery.Rhombs, 5))
        .Element("Right", band => band.Pin(Anchor.Right, 18, 0, 45, height - 60).Stitched(Embroidery.Rhombs, 5))
        .Element("Title", text => text.Pin(Anchor.Top, 0, 36, 760, 66).Title("INVITE FRIENDS", 56, Theme.Red, Anchor.Centre).Shrinks()
            .Translated())
        .Element("Close", icon => icon.Pin(Anchor.TopRight, 78, 28, 36, 36).IconButton(out _, "cancel", Theme.QuietInk, view.ClosePanel));

    private static void Small(ObjectBuilder button, float x, string key, string icon, Action clicked, Action<SceneObject> keep) =>
        button.Pin(Anchor.Bottom, x, 40, 408, 62).Button(ButtonKind.Outlined, key, icon, 25, clicked).Translated().Kept(keep);

    private static void Step(ObjectBuilder step, string icon, string text) => step.Size(250, 190)
        .Element("Round", part => part.Pin(Anchor.Top, 0, 0, 84, 84).Picture(round)
            .Element("Icon", inner => inner.Stretch(19).Icon(icon, Theme.Ink)))
        .Element("Text", part => part.Pin(Anchor.Top, 0, 96, 250, 94).Paragraph(text, 25, 0, align: Anchor.Top).Wraps(30).Translated());

    private static void Next(ObjectBuilder place) =>
        place.Size(65, 84).Element("Arrow", part => part.Pin(Anchor.Centre, 0, 0, 34, 34).Picture(ArrowSprite.Right, Theme.Red)
            .Seen(image => image.MirroredSprite = ArrowSprite.Left));
}

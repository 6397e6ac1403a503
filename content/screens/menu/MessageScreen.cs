using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Menu.PopUpMessage;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Shows a message on a piece of parchment.</summary>
internal static class MessageScreen
{
    private static IReadOnlyList<PopUpContainer> Styles =>
    [
        new(PopUpType.Default, "NEWS", "OK", null),
        new(PopUpType.Error, "THAT DID NOT WORK", "OK", Icons.Get("broken-wall:clay")),
        new(PopUpType.Info, "NEWS", "OK", Icons.Get("tied-scroll:cream")),
        new(PopUpType.Lock, "CLOSED", "OK", Icons.Get("padlock:iron")),
        new(PopUpType.Spinner, "ONE MOMENT", "STOP WAITING", Icons.Get("sun:honey"), Turns: true),
    ];

    public static void Build(ObjectBuilder screen)
    {
        screen.Dusk(0.55f).With<PopUpMessageUIController>(controller => controller.PopUpIconContainers = Styles)
            .With<PopUpMessageView>(out var view).Inactive();
        screen.Element("Sheet", sheet => sheet.Pin(Anchor.Centre, 0, 30, 760, 400).Parchment()
            .Element("Icon", icon => icon.Pin(Anchor.Top, 0, -54, 108, 108)
                .Element("Picture", picture => picture.Stretch().Picture(out var image, null).Kept<Image>(_ => view.MessageImage = image)))
            .Element("Title", text => text.Pin(Anchor.Top, 0, 66, 680, 60).Title("", 44, Theme.Red, Anchor.Centre)
                .Kept<Label>(label => view.MessageTitleText = label))
            .Element("Text", text => text.Stretch(new Padding(60, 130, 60, 136)).Paragraph("", 28, align: Anchor.Centre)
                .Kept<Label>(label => view.MessageText = label))
            .Element("Ok", button => button.Pin(Anchor.Bottom, 0, 38, 320, 66)
                .Button(out var ok, ButtonKind.Red, "OK", clicked: view.OkButtonClicked).Kept(_ => view.ButtonText = ok.Caption()!)));
    }
}

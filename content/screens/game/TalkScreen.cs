using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Mission.Dialogs;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen of a dialog: what the speaker says, with the answers below.</summary>
internal static class TalkScreen
{
    private const string AnswerTemplate = "Screens/Answer";

    private static readonly Key[] numbers = [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4];

    public static void Build(ObjectBuilder screen)
    {
        screen.With<DialogsManager>().With<DialogsView>(out var view).Inactive().Mirrors()
            .Element("Shade", shade =>
            {
                shade.Picture(new GradientSprite(Color.Hex("0B0907").WithAlpha(0), Color.Hex("0B0907").WithAlpha(0.8f)));
                shade.Built.Rect().AnchorMax = new(1, 0.6f);
            })
            .Element("Aside", aside => aside.Picture(null, Color.Clear, isHit: true)
                .With<Button>(button => button.Clicked = view.ClosePanelClicked))
            .Element("Speaker", part => part.Pin(Anchor.BottomLeft, 10, 0, 640, 830).With<TexturePicture>(picture => picture.IsHit = false)
                .With<TalkingFigure>(speaker => view.Speaker = speaker))
            .Element("Speech", cloth => Speech(cloth, view));
        for (var i = 0; i < numbers.Length; i++)
        {
            var place = i;
            screen.With<KeyButtonInput>(input => (input.Key, input.Target) = (numbers[place], () => Answer(view, place)));
        }
    }

    [Template(AnswerTemplate)]
    public static SceneObject MakeAnswer(TemplateBuilder t)
    {
        var row = new ObjectBuilder(InterfaceBuilding.Element(t.Built.Name)).Size(0, 68)
            .Picture(out var face, Surfaces.PaleRow, isHit: true)
            .With<Button>(out var button).With<DialogAnswer>(out var answer);
        (answer.Button, answer.Face, answer.MainLook) = (button, face, Surfaces.RedRow);
        (answer.MainColor, answer.UnavailableColor) = (Theme.Cream, Theme.Red);
        return row
            .Element("Key", part => part.Key("1").Pin(Anchor.Left, 16, 0, 34, 34).Kept(built =>
                answer.Number = built.Find("Name")!.Get<KeyName>()!))
            .Element("Text", part => part.Stretch(new Padding(72, 0, 20, 0)).Bold("", 28, Theme.Ink)
                .Label(label => (label.HoverColor, label.Overflow) = (Theme.Cream, Overflow.Shrinks))
                .Kept<Label>(label => answer.Text = label));
    }

    private static void Speech(ObjectBuilder cloth, DialogsView view)
    {
        view.OptionTemplate = cloth.Built.Engine.Templates[AnswerTemplate];
        cloth.Pin(Anchor.BottomRight, 90, 54, 1330, 468).Linen().With<SlideIn>(entrance => entrance.From = 40)
            .With<Button>(out var next, button => button.Clicked = view.NextNodePhrase)
            .With<KeyButtonInput>(input => (input.Key, input.Target) = (Key.Space, () => next))
            .Element("Band", band => band.Pin(Anchor.Left, 16, 0, 85, 440).Stitched(Embroidery.Stars, 5))
            .Element("Who", plate => plate.Pin(Anchor.TopLeft, 96, -36, 0, 70).Fits(Fit.Width).Plate()
                .Kept(built => view.SpeakerPlate = built)
                .Row(gap: 22, padding: new(28, 0), align: Anchor.Left)
                .Element("Name", text => text.Size(0, 50).Fits(Fit.Width).Title("", 37).Kept<Label>(label => view.SpeakerName = label))
                .Element("Work", text => text.Size(0, 34).Fits(Fit.Width).Text("", 24, Theme.QuietCream)
                    .Kept<Label>(label => view.SpeakerTrade = label)))
            .Element("Text", text => text.Pin(Anchor.TopLeft, 136, 52, 1140, 132).Paragraph("", 31, 41)
                .Label(label => label.Overflow = Overflow.Shrinks)
                .Kept<Label>(label => view.MessageLabel = label))
            .Element("More", cap => cap.Pin(Anchor.BottomRight, 40, 30, 110, 40).Inactive().Kept(built => view.More = built)
                .Element("Key", key => key.Key(GameKeys.Name(Key.Space), 34).Pin(Anchor.Left, 0, 0, 72, 34))
                .Element("Icon", icon => icon.Pin(Anchor.Right, 0, 0, 26, 26).Icon("next-button", Theme.Red)
                    .Seen(image => image.MirroredSprite = Icons.Get("previous-button"))))
            .Element("Answers", list => list.Pin(Anchor.BottomLeft, 136, 26, 1140, 228).Column(gap: 12)
                .Kept(built => view.OptionsHolder = built));
    }

    private static Button? Answer(DialogsView view, int place) =>
        place < view.GetButtons().Count ? view.GetButtons()[place].Get<Button>() : null;
}

using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen where a new player chooses his look: a large figure that turns, and a sheet of linen with the choices.</summary>
internal static class FirstLookScreen
{
    public static void Build(ObjectBuilder screen)
    {
        screen.With<FirstCustomizationUiController>(controller =>
                controller.MannequinTemplate = screen.Built.ModelOf<PlayerMannequin>(PreviewTemplate.Path))
            .With<FirstCustomizationView>(out var view).Inactive();
        var rows = new List<CustomizeUiContainer>();
        screen
            .Element("Evening", shade => shade.Picture(new HorizontalGradientSprite(Color.Hex("0B0E0E").WithAlpha(0.1f), Color.Hex("0B0E0E")
                .WithAlpha(0.5f))))
            .Element("Portrait", portrait =>
            {
                portrait.Built.Rect().SetAnchors(new(0, 0), new(0.56f, 1));
                portrait.Built.Rect().SetOffsets(default, default);
                portrait.With<TexturePicture>(picture => view.Portrait = picture).With<InputTouchPad>(pad =>
                    (pad.HorizontalType, pad.VecrticalType, pad.DownAndUpInputType, pad.Sensitivity, pad.IsSpeed, pad.ActiveInStandalone) =
                    (InputType.HorizontalMannequin, InputType.VerticalMannequin, InputType.TouchPadPress, 150, true, true));
            })
            .Element("Language", list => list.Pin(Anchor.TopLeft, 40, 40, 300, 54).Choice(out _).With<LanguageChoice>())
            .Element("Name", plate => plate.Pin(Anchor.BottomLeft, 320, 70, 440, 84).Plate().Mirrors()
                .Element("Field", field => field.Stretch(10).Field(out var input, "YOUR NAME", size: 32).Counted()
                    .Kept(_ => view.NameInput = input)
                    .Kept(built => new ObjectBuilder(built.Find("Hint")!).Translated())))
            .Element("Sheet", sheet =>
            {
                sheet.Built.Rect().SetAnchors(new(0.56f, 0), new(1, 1));
                sheet.Built.Rect().SetOffsets(new(0, 40), new(-60, -40));
                sheet.Linen()
                    .Element("Upper", band => Band(band, Anchor.Top))
                    .Element("Lower", band => Band(band, Anchor.Bottom))
                    .Element("Title", text => text.Pin(Anchor.Top, 0, 76, 760, 60).Name("WHO WALKS", 46, align: Anchor.Centre).Translated())
                    .Element("Choices", list => list.Pin(Anchor.Top, 0, 166, 640, 600).Column(gap: 24)
                        .Choice("HAIR", CustomizationSlot.Hair, view, rows)
                        .Choice("BEARD", CustomizationSlot.Beard, view, rows)
                        .Choice("GLASSES", CustomizationSlot.Glasses, view, rows)
                        .Colours("HAIR COLOUR", CustomizationSlot.HairColor, rows)
                        .Colours("SKIN", CustomizationSlot.SkinColor, rows))
                    .Element("Dice", button => button.Pin(Anchor.Bottom, -200, 86, 250, 70)
                        .Button(ButtonKind.Outlined, "SURPRISE ME", "cubes", 25, view.Randomize).Translated())
                    .Element("Go", button => button.Pin(Anchor.Bottom, 130, 86, 370, 76)
                        .Button(ButtonKind.Red, "ENTER THE WORLD", size: 30, clicked: view.GameStartButtonPressed).Translated()
                        .With<DefaultButton>())
                    .Element("Close", button => button.Pin(Anchor.TopRight, 24, 60, 40, 40)
                        .IconButton(out _, "cancel", Theme.QuietInk, view.CloseButtonClick).Kept(built => view.CloseButton = built));
            });
        view.Rows = rows;
    }

    private static void Band(ObjectBuilder band, System.Numerics.Vector2 edge) => band.Pin(edge, 0, 16, 760, 45)
        .Stitched(Embroidery.Rhombs, 5);

    private static ObjectBuilder Choice(
        this ObjectBuilder list, string key, CustomizationSlot slot, FirstCustomizationView view, List<CustomizeUiContainer> rows) =>
        list.Element(key, row => row.Size(0, 84)
            .Element("Hint", text => text.Pin(Anchor.TopLeft, 4, 0, 500, 28).Name(key, 23, Theme.Red).Translated())
            .Element("Before", button => button.Pin(Anchor.BottomLeft, 0, 0, 60, 52)
                .Button(ButtonKind.Outlined, "", "previous-button", 26, () => view.Change(slot, -1))
                .Kept(built => Turn(built, "next-button")))
            .Element("Next", button => button.Pin(Anchor.BottomRight, 0, 0, 60, 52)
                .Button(ButtonKind.Outlined, "", "next-button", 26, () => view.Change(slot, 1))
                .Kept(built => Turn(built, "previous-button")))
            .Element("Name", text => text.Pin(Anchor.Bottom, 0, 0, 500, 52).Bold("", 28, Theme.Ink, Anchor.Centre)
                .Kept<Label>(label => rows.Add(new(slot, label, null)))));

    /// <summary>Replaces the arrow of a button where the row is mirrored.</summary>
    private static void Turn(SceneObject button, string icon) =>
        button.Find("Face/Icon")!.Get<Image>()!.MirroredSprite = Icons.Get(icon);

    private static ObjectBuilder Colours(this ObjectBuilder list, string key, CustomizationSlot slot, List<CustomizeUiContainer> rows) =>
        list.Element(key, row =>
        {
            Label name = null!;
            row.Size(0, 96)
                .Element("Hint", text => text.Pin(Anchor.TopLeft, 4, 0, 300, 28).Name(key, 23, Theme.Red).Translated())
                .Element("Name", text => text.Pin(Anchor.TopRight, 4, 0, 300, 28).Text("", 22, Theme.QuietInk, align: Anchor.Right)
                    .Kept<Label>(label => name = label))
                .Element("Colours", dots => dots.Pin(Anchor.BottomLeft, 8, 0, 600, 52).Row(gap: 22)
                    .Kept(built => rows.Add(new(slot, name, built))));
        });
}

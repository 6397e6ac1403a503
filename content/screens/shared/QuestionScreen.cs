using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.YesNoView;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Asks the player for confirmation before something that can't be undone.</summary>
internal static class QuestionScreen
{
    public static void Build(ObjectBuilder screen)
    {
        screen.Dusk().With<YesNoView>(out var view).Inactive();
        screen.Element("Cloth", cloth => cloth.Pin(Anchor.Centre, 0, 30, 760, 330).Linen()
            .Element("Left", band => band.Pin(Anchor.Left, 18, 0, 45, 270).Stitched(Embroidery.Rhombs, 5))
            .Element("Right", band => band.Pin(Anchor.Right, 18, 0, 45, 270).Stitched(Embroidery.Rhombs, 5))
            .Element("Message", text => text.Stretch(new Padding(90, 130, 90, 40)).Paragraph("", 32, align: Anchor.Centre)
                .Kept<Label>(label => view.MessageText = label))
            .Element("Yes", button => view.FirstButtonStaff = Answer(
                button.Pin(Anchor.Bottom, -150, 46, 270, 68), Surfaces.RedButton, Theme.Cream, view.FirstButtonClick))
            .Element("No", button => view.SecondButtonStaff = Answer(
                button.Pin(Anchor.Bottom, 150, 46, 270, 68), Surfaces.OutlinedButton, Theme.Ink, view.SecondButtonClick)));
    }

    private static ButtonStaff Answer(ObjectBuilder button, Sprite look, Color ink, Action clicked)
    {
        Label? caption = null;
        button.Picture(look, isHit: true).With<Button>(made => made.Clicked = clicked)
            .Element("Text", text => text.Bold("", 28, ink, Anchor.Centre).Kept<Label>(label => caption = label));
        return new() { ButtonText = caption! };
    }
}

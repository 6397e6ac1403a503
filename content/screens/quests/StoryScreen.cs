using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Shows the step of the story that all players of the room are at: a strip of linen, which unfolds for a while.</summary>
internal static class StoryScreen
{
    /// <summary>Distance from the top of the screen that the unfolded story never exceeds, in canvas units.</summary>
    public const float Lowest = 330;

    public static void Build(ObjectBuilder cloth, CommonGameView view, HudParts parts)
    {
        cloth.Pin(Anchor.Top, 0, 24, 620, 0).Fits(Fit.Height).Column().Inactive().With<StoryPanel>(out var story)
            .With<Button>(button => (button.Clicked, button.PressedOffset) = (view.MainQuestPanelClicked, 0))
            .With<KeyButtonInput>(input => (input.Key, input.Target) = (GameKeys.Way, story.Unfold));
        parts.Story = story;
        cloth.Element("Short", part => part.Size(0, 62).Linen().Kept(built => story.Short = built)
                .Element("Stitch", band => band.Pin(Anchor.Left, 16, 0, 36, 36).Stitched(Embroidery.Diamond, 4.5f))
                .Element("Key", key => key.Key(GameKeys.Name(GameKeys.Way), 32).Pin(Anchor.Right, 18, 0, 32, 32))
                .Element("Text", text => text.Stretch(new Padding(66, 0)).Name("", 28, Theme.Ink, Anchor.Centre).Shrinks()
                    .Kept<Label>(label => story.ShortDescription = label)))
            .Element("Full", part => part.Fits(Fit.Height).Linen().Column(gap: 8, padding: new(20, 12)).Kept(built => story.Full = built)
                .Element("Head", head => head.Size(0, 44).Row(gap: 12, stretches: true)
                    .Element("Title", text => text.Size(0, 0).Grows().Name("", 28, Theme.Red, Anchor.Left).Shrinks()
                        .Kept<Label>(label => story.FullTitle = label))
                    .Element("Way", button => button.Size(230, 0).Button(out var way, ButtonKind.Outlined, "SHOW THE WAY", size: 21)
                        .Translated()
                        .Kept<Button>(_ => story.DirectionButton = way)
                        // The padding makes the text end before the key.
                        .Kept(built => built.Find("Face")!.Get<ListLayout>()!.Padding = new(8, 0, 42, 0))
                        .Element("Key", key => key.Key(GameKeys.Name(GameKeys.Way), 28).Pin(Anchor.Right, 8, 0, 28, 28))))
                .Element("Picture", picture => picture.Size(0, 76).Picture(out var image, null).Kept<Image>(_ => story.Target = image))
                .Element("Text", text => text.Fits(Fit.Height).Paragraph("", 23, 28).Kept<Label>(label => story.FullDescription = label)));
    }
}

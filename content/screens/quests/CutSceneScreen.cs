using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.CutScenesManager;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The frame around cut scenes, with their text and a button that skips them.</summary>
internal static class CutSceneScreen
{
    public static void Build(ObjectBuilder place)
    {
        var templates = place.Built.Engine.Templates;
        place.With<CutScenesManager>(out var manager).With<ObjectsOnSceneControlManager>();
        manager.CutScenesPrefabs = [
            .. new[] { StoryScenes.Temple, StoryScenes.Vizuv, StoryScenes.End }.Select(name =>
                templates[name].Model.Get<CutScenePrefab>()!),
        ];
        place.Element("Frame", frame => frame.Inactive().With<CutSceneFrame>(out var made, made => manager.Frame = made)
            .Element("Dark", dark => dark.Picture(null, Color.Black.WithAlpha(0)).Kept<Image>(image => made.Dark = image))
            .Element("Upper", bar => bar.Picture(null, Color.Black).Built.Rect().SetAnchors(new(0, 0.9f), new(1, 1)))
            .Element("Lower", bar => bar.Picture(null, Color.Black).Built.Rect().SetAnchors(new(0, 0), new(1, 0.15f)))
            .Element("Text", text => text.Pin(Anchor.Bottom, 0, 36, 1300, 90).Paragraph("", 36, color: Theme.Cream, align: Anchor.Centre)
                .Label(label => label.Font = Fonts.Name).Kept<Label>(label => made.Text = label))
            .Element("Skip", button => button.Pin(Anchor.TopRight, 40, 28, 220, 54).Button(ButtonKind.Oak, "SKIP", "next-button", 24)
                .Translated()
                .Kept<Button>(skip => made.Skip = skip)));
    }
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Scenery;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Global.CutScene;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The intro, which tells how the story began, to the sound of a gusli.</summary>
public static class IntroScene
{
    private static readonly Vector3 village = new(Meadow.Village.X, 0, Meadow.Village.Y);

    private static IReadOnlyList<CutSceneShot> Shots =>
    [
        new(7, "INTRO 1", (village + new Vector3(-14, 9, -44), village + new Vector3(0, 2, -8)),
            (village + new Vector3(-4, 6.5f, -36), village + new Vector3(0.5f, 2.6f, -6)), LightSets.Day),
        new(7, "INTRO 2", (village + new Vector3(9, 3, -14), village + new Vector3(4, 1.2f, -2)),
            (village + new Vector3(7, 1.8f, -9), village + new Vector3(4.4f, 0.8f, -2.6f)), LightSets.Dusk),
        new(7, "INTRO 3", (new(-9, 2.2f, -1), new(-12, 0.4f, 17)), (new(-10.5f, 1.5f, 2.5f), new(-9, 1.4f, 18)), LightSets.Spirit),
        new(8, "INTRO 4", (new(3, 7, -14), new(1, 3, 10)), (Meadow.Viewpoint, new(0.62f, 1.85f, 6)), LightSets.Dusk),
    ];

    [Scene("CutSceneGameStart_1")]
    public static void Build(SceneBuilder s)
    {
        Meadow.Build(s);
        CutSceneDirector director = null!;
        s.Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = "GlobalContext"))
            .Object("Camera", o => o.With<Camera>(out var camera, made => made.FieldOfView = 50)
                .With(out director, made => (made.Camera, made.Shots) = (camera, Shots))
                .With<CutSceneGameStartIntermission>(music =>
                    (director.Music, music.IntermissionSounds) = (music, [SoundType.CutSceneGameStartIntermission]))
                .With<CutSceneGameStartIntermissionEnd>(silence => director.Silence = silence)
                .With<SkipCinematicController>(way => (director.Way, way.NextLoadScene) = (way, "MenuScene")))
            .Beans(new ObjectBuilder(InterfaceBuilding.Element("Screen")).With<Canvas>()
                .Element("Dark", dark => dark.Picture(null, Color.Black).Kept<Image>(image => director.Dark = image))
                .Element("Upper", bar => bar.Picture(null, Color.Black).Built.Rect().SetAnchors(new(0, 0.9f), new(1, 1)))
                .Element("Lower", bar => bar.Picture(null, Color.Black).Built.Rect().SetAnchors(new(0, 0), new(1, 0.15f)))
                .Element("Text", text => text.Pin(Anchor.Bottom, 0, 36, 1300, 90)
                    .Paragraph("", 36, color: Theme.Cream, align: Anchor.Centre).Label(label => label.Font = Fonts.Name)
                    .Kept<Label>(label => director.Text = label))
                .Element("Skip", button => button.Pin(Anchor.TopRight, 40, 28, 220, 54)
                    .Button(ButtonKind.Oak, "SKIP", "next-button", 24, director.Way.SkipCinematic).Translated()
                    .Kept(built => director.Way.SkipButton = built))
                .Element("Skip all", button => button.Pin(Anchor.TopRight, 280, 28, 330, 54)
                    .Button(ButtonKind.Oak, "TUTORIAL SKIP ALL", "next-button", 24, director.Way.SkipAll).Translated()
                    .Kept(built => director.Way.SkipAllButton = built)));
    }
}

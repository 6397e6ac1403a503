using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Global.CutScene;
using Drelan.Kesh.Mission.CutScenesManager;

namespace Drelan.Kesh.Content.Story;

/// <summary>The cut scenes of the story. Positions are relative to the middle of the place where a scene happens.</summary>
public static class StoryScenes
{
    public const string Temple = "Story/TempleSeen", Vizuv = "Story/VizuvComes", End = "Story/VizuvBeaten";

    /// <summary>The camera looks up, from the trodden place to the temple's mouth. The path comes from +x.</summary>
    [Template(Temple)]
    public static SceneObject TempleSeen(TemplateBuilder t) => Scene(t, CutSceneType.FirstStart_Part1, StoryStates.Temple, 0,
        new CutSceneShot(6, "STORY TEMPLE SEEN", (new(13.5f, 1.3f, 4), new(-6, 3.2f, 0)), (new(8.6f, 2.1f, -1.5f), new(-6, 5.2f, 0))));

    /// <summary>Lasts no longer than Vizuv takes to stand up.</summary>
    [Template(Vizuv)]
    public static SceneObject VizuvComes(TemplateBuilder t) => Scene(t, CutSceneType.Boss, StoryPlaces.Arena, VizuvPond.Yaw,
        new CutSceneShot(
            4.2f, "STORY VIZUV CALLED", (new(-5.5f, 1.7f, -1), new(0, 0.8f, 12.5f)), (new(-3, 1.9f, 3.5f), new(0, 2.9f, 12.5f))));

    /// <summary>The camera looks up, from the water to the sky.</summary>
    [Template(End)]
    public static SceneObject VizuvBeaten(TemplateBuilder t) => Scene(t, CutSceneType.FirstStart_Part2, StoryPlaces.Arena, VizuvPond.Yaw,
        new CutSceneShot(6, "STORY VIZUV BEATEN", (new(-3, 1.9f, 3.5f), new(0, 0.4f, 12.5f)), (new(-5.5f, 2.6f, -1), new(0, 5.5f, 12.5f))));

    private static SceneObject Scene(TemplateBuilder t, CutSceneType type, Vector3 place, float yaw, params CutSceneShot[] shots) => t
        .With<CutScenePrefab>(out var scene, made => made.CutSceneType = type)
        .Child("Timeline", line => line.At(place).Turned(yaw).Inactive()
            .With<CutSceneTimeline>(out var timeline, made => (scene.PlayableDirector, made.Shots) = (made, shots))
            .Child("Camera", lens => lens.With<Camera>(camera =>
                (timeline.Camera, camera.FieldOfView, camera.LayerMask) = (camera, 46, ~lens.Built.Engine.Layers.Mask(Layers.Interface)))));
}

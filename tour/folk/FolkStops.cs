using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Screens;

namespace Drelan.Kesh.Tour.Folk;

/// <summary>Everybody who can be spoken to.</summary>
internal static class FolkStops
{
    public static IEnumerable<Stop> All =>
    [
        new("folk-speakers", Mock.Scene, Mock.Of(Speakers, 1280, 720) + (engine => Renderer.Of(engine).Light = LightSets.Day), Frames: 40),
        .. new[] { "CookCamp", "WoodmanCamp", "HunterCamp" }.Select(camp => GameScreensTour.Play($"folk-{camp}", engine => Camp(engine, camp))),
    ];

    /// <summary>All of them as the talk shows them, half of them in the middle of a word.</summary>
    private static void Speakers(ObjectBuilder screen)
    {
        for (var i = 0; i < Characters.All.Count; i++)
        {
            var (who, isTalking) = (Characters.All[i].GetName(), i % 2 == 0);
            screen.Element(who, part => part.Pin(Anchor.TopLeft, 20 + i % 5 * 376, 20 + i / 5 * 530, 390, 506).With<TexturePicture>()
                .With<TalkingFigure>(speaker => speaker.Studio = new(i * 40, 900, 0)).With<Waking>(waking => waking.Wake = speaker =>
                {
                    speaker.Show(who);
                    speaker.SetTalking(isTalking);
                }));
        }
    }

    private static void Camp(GameEngine engine, string camp)
    {
        SceneContext.Instance.GetBean<ITerrainManager>().TryGetPointOnTerrain(new(6, 0, 6), out var place);
        engine.Templates[camp].Instantiate(position: place, rotation: Quaternion.Identity);
        var eye = new SceneObject("Tour's camera");
        eye.Transform.Position = place + new Vector3(-3.2f, 1.9f, -4.2f);
        eye.Transform.LookAt(place + new Vector3(0, 0.9f, 0.5f));
        eye.Add<Camera>(made => (made.FieldOfView, made.DrawOrder) = (52, 5));
        engine.Scenes.Active.Add(eye);
    }

    private sealed class Waking : Component
    {
        public Action<TalkingFigure> Wake { get; set; } = null!;

        protected override void OnStart() => Wake(SceneObject.Get<TalkingFigure>()!);
    }
}

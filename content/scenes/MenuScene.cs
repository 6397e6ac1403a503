using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Scenery;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content;

/// <summary>An evening at the pond, where the player chooses what to play. His own figure warms itself at the fire.</summary>
public static class MenuScene
{
    private static readonly Vector3 hearth = new(3.1f, 0, 8.6f);

    [Scene("MenuScene")]
    public static void Build(SceneBuilder s)
    {
        s.Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = "GlobalContext"))
            .Object(nameof(InputManager), o => o.With<InputManager>())
            .Object(nameof(PoolManager), o => o.With<PoolManager>())
            .Object("Camera probe", o => o.With<BoxCameraDummy>())
            .Object(nameof(DummyCameraBoundsManager), o => o.With<DummyCameraBoundsManager>())
            .Object(nameof(CameraManager), o => o.With<CameraManager>(out var manager).Child("Camera", c => c
                .At(Meadow.Viewpoint).With<Camera>(camera => (manager.SceneCamera, camera.FieldOfView) = (camera, 52))
                .With<EveningLight>()));
        Meadow.Build(s);
        AddPlayer(s);
        s.Object("Fireflies", o => o.At(0, 1.4f, 12).With<ParticleEmitter>(emitter => emitter.Kind = Fires.Fireflies));
        MenuScreens.AddTo(s);
    }

    private static void AddPlayer(SceneBuilder s)
    {
        var place = hearth + new Vector3(-1.5f, 0, -1.1f);
        s.Object("You", o => o.At(place with { Y = Meadow.HeightAt(place.X, place.Z) }).Turned(150).Figure(out _).With<MainMenuMannequinHandler>());
    }
}

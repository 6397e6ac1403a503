using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Scenery;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Content;

/// <summary>The start menu: an evening at the pond, with the player's own figure at the fire.</summary>
public static class MenuScene
{
    [Scene("MenuScene")]
    public static void Build(SceneBuilder s)
    {
        s.Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = "GlobalContext"))
            .Beans(new ObjectBuilder(new SceneObject("Services"))
                .With<InputManager>()
                .With<PoolManager>()
                .With<BoxCameraDummy>()
                .With<DummyCameraBoundsManager>()
                .With<CameraManager>(out var cameras)
                .Child("Camera", c => c.Viewer(camera => cameras.SceneCamera = camera)));
        Meadow.BuildForViewpoint(s);
        AddPlayer(s);
        s.Object("Fireflies", o => o.At(0, 1.4f, 12).With<ParticleEmitter>(emitter => emitter.Kind = Fires.Fireflies));
        s.Object("Air", o => o
            .With<Ambience>(air => air.Hour = 21)
            .With<QuietMusic>(music =>
                (music.Choose, music.Loudness, music.First, music.Pause) = (_ => Melodies.Dusk, 0.95f, 2, (15, 40))));
        MenuScreens.AddTo(s);
    }

    /// <summary>Adds the menu's camera, which looks at the house on the other side of the pond.</summary>
    internal static ObjectBuilder Viewer(this ObjectBuilder o, Action<Camera>? use = null) => o
        .At(Meadow.Viewpoint)
        .With<EveningLight>()
        .With<AudioListener>()
        .With<Camera>(camera =>
        {
            camera.FieldOfView = 52;
            camera.Transform.LookAt(new(-0.6f, 2, 6));
            use?.Invoke(camera);
        });

    private static void AddPlayer(SceneBuilder s)
    {
        var place = new Vector3(1.5f, 0, 6.4f);
        s.Object("You", o => o.At(place with { Y = Meadow.HeightAt(place.X, place.Z) }).Turned(160).Figure(out _)
            .With<MainMenuMannequinHandler>());
    }
}

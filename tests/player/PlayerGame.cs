using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;
using NSubstitute;

namespace Drelan.Kesh.Tests.Player;

/// <summary>A game with one player alone on the real land. Everything else is a substitute.</summary>
internal sealed class PlayerGame : IDisposable
{
    /// <param name="beans">Adds services that would otherwise be substitutes.</param>
    /// <param name="runsFor">Seconds for which the game counts as running already.</param>
    public PlayerGame(
        Action<SceneBuilder>? more = null, MemoryPreferences? preferences = null, Action<ObjectBuilder>? beans = null, double runsFor = 0)
    {
        Game = new TestGame(prepare: engine =>
        {
            engine.Clock.StartAt(runsFor);
            engine.Templates.AddFrom(typeof(PlayerTemplate).Assembly);
            engine.Rooms.OfflineMode = true;
            engine.Rooms.Create("offline", new());
            Mocks.Add<IQualityManager>(Quality());
            var world = Substitute.For<IWorldIdManager>();
            world.GetWorldId().Returns("936DA01F-9ABD-4d9d-80C7-02AF85C822A8");
            Mocks.Add<IWorldIdManager>(world);
        });
        Game.Open(scene =>
        {
            var services = new SceneObject("Beans");
            Build(services, preferences);
            beans?.Invoke(new(services));
            more?.Invoke(scene);
            scene.Object(services).Object("Context", o => o.With<SceneContext>(context =>
                (context.IsTestContext, context.SingletonBeanPresetObjects) = (true, [services])));
        });
    }

    public TestGame Game { get; }

    public IPlayerManager Manager => Game.Bean<IPlayerManager>();

    public NetworkPlayer Player => Manager.GetLocalPlayer()!;

    public Vector3 Position => Game.In(() => Player.Transform.Position);

    /// <summary>Waits until the player stands on the ground.</summary>
    public PlayerGame Land()
    {
        Game.Until(() => Manager.GetLocalPlayer()?.GetRigidbody().IsKinematic == false && Game.Bean<ITerrainManager>().IsFullLoaded(),
            what: "The player stands on the ground");
        Game.Step(25);
        return this;
    }

    public void Press(InputType input, float value = 1) => Game.In(() => Game.Bean<IInputManager>().RaiseInputEvent(input, value));

    /// <summary>Puts a weapon into the player's right hand.</summary>
    public void Hold(string weapon) => Game.In(() => Game.Bean<IPlayerPropertiesManager>().SetProperty(
        InventoryManager.EquipmentStatePreferenceKey, new Dictionary<int, string> { [3] = weapon }));

    /// <summary>Moves the stick so that the player goes in this direction of the world, wherever the camera looks.</summary>
    public void Steer(Vector3 way)
    {
        var forward = Maths.Normal(Maths.Flat(Game.In(() => Game.Bean<ICameraManager>().GetGameCameraForward())));
        Press(InputType.VerticalMove, Vector3.Dot(way, forward));
        Press(InputType.HorizontalMove, Vector3.Dot(way, Vector3.Cross(Vector3.UnitY, forward)));
    }

    public void Dispose() => Game.Dispose();

    private static IQualityManager Quality()
    {
        var quality = Substitute.For<IQualityManager>();
        quality.GetMaxFarClipPlane().Returns(400);
        quality.GetGraphicsConfig().Returns(new GraphicsQualityConfig());
        return quality;
    }

    private static void Build(SceneObject beans, MemoryPreferences? preferences)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var land = new SceneObject("Land");
        land.SetActive(false);
        var spawn = new SceneObject("Spawn");
        new ObjectBuilder(beans)
            .With<MemoryPreferences>(made => made.Values = preferences?.Values ?? [])
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<InputManager>()
            .With<LoadSceneManager>()
            .With<RoomPropertiesManager>()
            .With<PoolManager>()
            .With<TutorialManager>()
            .With<PlayerStatsManager>()
            .With<EffectsManager>(effects => effects.EffectGroupsLimits = PlayerEffects.Limits)
            .With<PlayersIdManager>()
            .With<PlayerPropertiesManager>()
            .With<TerrainManager>(terrain => terrain.Generator = land.Add<LandGenerator>(generator =>
            {
                generator.Graph = LandPlan.Create(beans.Engine.Templates);
                generator.AddGroundComponents = (ground, work) => work.GetResult<TileVisuals>().PutOn(ground);
            }))
            .With<DummyCameraBoundsManager>()
            .With<CameraManager>(manager => manager.SceneCamera = camera)
            .With<PlayerManager>(player =>
            {
                player.SpawnPositions = [spawn];
                player.StaminaEventStatList = PlayerSettings.StaminaCosts;
                player.PlayerMovementConstants = PlayerSettings.Movement;
                player.GapMinDurationCurve = PlayerSettings.GapBetweenBlows;
                player.GroundLayers = GameLayers.Ground;
            })
            .Child(camera.SceneObject)
            .Child(land)
            .Child(spawn)
            .Child("Camera probe", o => o.With<BoxCameraDummy>(probe => probe.LayerMask = beans.Engine.Layers.Mask([.. GameLayers.Ground])))
            .Child("Third person", o => o.With<ThirdPersonCameraBehaviour>(view => view.Configs = PlayerSettings.Views));
    }
}

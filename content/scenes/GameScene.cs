using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Content.Tutorial;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.VFX;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.Kesh.Mission.SpiritManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content;

/// <summary>The world in which the game is played, alone or together.</summary>
public static class GameScene
{
    /// <summary>Where new players come into the world, in metres from the middle of the start glade.</summary>
    private static readonly Vector3[] spawnPoints = [new(0, 0, 0), new(2.5f, 0, 1), new(-2.5f, 0, 1), new(0, 0, -2.5f)];

    [Scene("GameScene")]
    public static void Build(SceneBuilder s) => s
        .Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = "GlobalContext"))
        .Service<InputManager>()
        .Service<PoolManager>()
        .Service<TutorialManager>(lessons => lessons.Scenarios = [Lessons.FirstGame])
        .Service<SaveWarning>()
        .Service<FriendNews>()
        .Service<VFXManager>(effects => effects.Effects = [])
        .With(GameScreens.AddTo)

        // The land and its light.
        .Object(nameof(TerrainManager), o => o.With<TerrainManager>(out var terrain).Child("Land", land => land
            .Inactive()
            .With<LandGenerator>(generator =>
            {
                terrain.Generator = generator;
                generator.Graph = LandPlan.Create(land.Built.Engine.Templates);
                generator.AddGroundComponents = (ground, work) => work.GetResult<TileVisuals>().PutOn(ground);
            })))
        .Object("Vizuv's pond", o => VizuvArena.Furnish(o.At(StoryPlaces.Arena).Turned(VizuvPond.Yaw)).Contested())
        // Every bed and fire of a large village has a mark, and players need room for marks of their own.
        .Service<MapManager>(map => (map.MaxMarkCount, map.StaticMarks) = (250, [new(spawnPoints[0], MarkType.StartPoint)]))

        // A new world begins at 15:00, twelve minutes before it is dark: new players finish the lessons in the finest light of the evening,
        // and still see enough to make their first fire.
        .Service<WeatherManager>(weather => weather.FirstHour = 15)
        .Object("Sky", o => o.With<SkyLight>())

        // Plants and things to gather.
        .Object("Gathering", o => o.Gathering())

        // The villagers and other characters.
        .Service<NPCManager>(characters => (characters.MinSearchRadius, characters.Camps) = (60, StoryPlaces.Camps))
        .Service<NPCSkillManager>(specialists =>
        {
            (specialists.NpcLevelsSettings, specialists.UpgradeEffect) = (WorkshopExtensions.Levels, SkillUpEffect.Gold);
            specialists.WallsCheckMask = specialists.Engine.Layers.Mask(GameLayers.Building);
        })

        // Items and the player's home.
        .Object("Belongings", o => o.Belongings())
        .Object("Home", o => o.Home())

        // Quests and the story.
        .Service<QuestManager>()
        .Service<QuestTrackManager>()
        .Service<StoryMark>()
        .Service<StoryCutScenes>(turns => (turns.TempleSight, turns.PondSight) = (26, 62))
        .Service<MainQuestManager>(story => (story.StartState, story.VelesPosition, story.ImpTemplePosition, story.VizuvChairPosition) =
            (MainQuestStateName.SpeakToVelesTable, StoryStates.Veles, StoryStates.Temple, StoryPlaces.VizuvChair))

        // Building.
        .Object("Buildings", o => o.Builders())

        // The player.
        .Service<PlayersIdManager>()
        .Service<PlayerPropertiesManager>()
        .Service<PlayerStatsManager>(stats => stats.StatUIInfoList = PlayerStats.Rows)
        .Service<EffectsManager>(effects => effects.EffectGroupsLimits = PlayerEffects.Limits)
        .Service<FoodManager>()
        .Service<ColdManager>()
        .Service<SleepManager>()
        .With(AddPlayer)

        // Creatures, emotes, pets and the boss.
        .Service<MobManager>(mobs => mobs.CellSize = 20)
        .Service<EventMobManager>()
        .Service<SocialAnimsManager>()
        .Service<PetsManager>(pets => pets.GroundLayers = GameLayers.Ground)
        .Service<BossManager>()

        .With(AddCamera)
        .With(AddArrows)
        .With(AddWorlds);

    private static SceneBuilder AddPlayer(SceneBuilder s) => s.Object(nameof(PlayerManager), o =>
    {
        var places = spawnPoints.Select((point, i) => (Point: new SceneObject($"Spawn point {i + 1}"), point)).ToArray();
        foreach (var (place, point) in places)
            o.Child(place, built => built.At(point));
        o.With<PlayerManager>(player =>
        {
            player.SpawnPositions = [.. places.Select(place => place.Point)];
            player.StaminaEventStatList = PlayerSettings.StaminaCosts;
            player.PlayerMovementConstants = PlayerSettings.Movement;
            player.GapMinDurationCurve = PlayerSettings.GapBetweenBlows;
            player.GroundLayers = GameLayers.Ground;
        });
    });

    private static SceneBuilder AddCamera(SceneBuilder s) => s
        .Object("Camera probe", o => o.With<BoxCameraDummy>(probe =>
            probe.LayerMask = o.Built.Engine.Layers.Mask([.. GameLayers.Ground, GameLayers.CameraObstacles])))
        .Service<DummyCameraBoundsManager>()
        .Object(nameof(CameraManager), o => o
            .With<CameraManager>(out var manager)
            .Child("Camera", c => c.At(0, 3, -4).With<Camera>(camera => manager.SceneCamera = camera).With<AirLife>()
                // Sounds are heard from near the player's head: what happens at his feet must be louder than what happens at the camera.
                .Child("Ears", ears => ears.At(0, 0, 3).With<AudioListener>()))
            .Child("Third person", c => c.With<ThirdPersonCameraBehaviour>(view => view.Configs = PlayerSettings.Views))
            .Child("From above", c => c.With<ViewFromAboveCameraBehaviour>()));

    private static SceneBuilder AddArrows(SceneBuilder s) => s.Object(nameof(WorldTargetMarkManager),
        o => o.With<WorldTargetMarkManager>(marks =>
        {
            var templates = o.Built.Engine.Templates;
            marks.VerticalArrowTemplate = templates["Marks/WorldArrow"].Model.Get<WorldTargetMark>()!;
            marks.HorizontalArrowTemplate = templates["Marks/WorldPointer"];
            marks.HorizontalArrowOffset = new(0, 0.33f, 2);
        }));

    /// <summary>Adds the looks and sounds of the two worlds: that of the living and that of the spirits.</summary>
    private static SceneBuilder AddWorlds(SceneBuilder s) => s.Object(nameof(SpiritManager), o =>
    {
        o.With<SpiritManager>(out var spirits);
        o.Child("Living", c => c
            .Inactive()
            .With<Volume>(volume => spirits.RealVolumes = [new(volume, ForAllLayers: true)])
            .With<ThicketLight>(light => light.Volume = c.Built.Get<Volume>()!)
            .With<Ambience>()
            .With<QuietMusic>());
        o.Child("Spirits", c => c
            .Inactive()
            .With<Volume>(volume =>
            {
                (volume.Light, volume.Priority) = (LightSets.Spirit, 10);
                spirits.SpiritVolumes = [new(volume, ForAllLayers: true)];
            })
            .With<SpiritLight>(light => light.Volume = c.Built.Get<Volume>()!)
            .With<QuietMusic>(music => (music.Choose, music.First, music.Pause) = (_ => Melodies.Beyond, 4, (45, 90)))
            .Child("Wisps", wisps => wisps.With<AroundPlayer>().With<ParticleEmitter>(emitter => emitter.Kind = Fires.Wisps)));
    });
}

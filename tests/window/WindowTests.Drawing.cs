using System.Numerics;
using System.Runtime.CompilerServices;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Window;

public sealed partial class WindowTests
{
    /// <summary>A slow machine builds shapes for seconds, in which the meadow would be empty.</summary>
    [WindowFact]
    public void The_menu_shows_its_scenery_only_when_all_of_it_is_there() => window.Play(player =>
    {
        using var mayBuild = new ManualResetEventSlim();
        var house = new Mesh(shape =>
        {
            mayBuild.Wait();
            shape.Box(Vector3.Zero, Vector3.One, Color.White);
        });
        player.Game.Engine.Scenes.Loaded += AddHouse;
        player.Leave();
        player.Game.Engine.Scenes.Loaded -= AddHouse;
        player.Step(100);
        Assert.True(IsSceneryCovered(player));
        mayBuild.Set();
        player.Game.Until(() => !IsSceneryCovered(player), what: "The scenery is shown");

        void AddHouse(Scene scene, LoadMode mode) =>
            scene.Add(new SceneObject("House").Add<MeshRenderer>(made => made.Mesh = house).SceneObject);
    });

    [WindowFact]
    public void The_menu_shows_its_scenery_at_once_when_the_player_comes_back_from_a_world() => window.Play(player =>
    {
        player.Leave();
        player.Game.Until(() => !player.Game.Global<ILoadingUIController>().IsOpen(), what: "The loading screen closes");
        Assert.False(IsSceneryCovered(player));
    });

    [WindowFact]
    public void Objects_stay_visible_when_the_quality_changes() => window.Play(player => Assert.InRange(player.Changes(() =>
    {
        var renderer = Renderer.Of(player.Game.Engine);
        renderer.Quality = renderer.Quality with { ShadowSize = renderer.Quality.ShadowSize - 1 };
    }), 0, 0.05f));

    /// <summary>Friends themselves dissolve there, so that they don't hide the player.</summary>
    [WindowFact]
    public void Weapons_of_friends_dissolve_right_at_the_camera() => window.Play(player =>
    {
        var eye = player.Game.Bean<ICameraManager>().GetGameCameraTransform();
        var axe = player.Game.In(() => new SceneObject("Axe").Add<MeshRenderer>(made => made.Mesh = HandItems.MeshOf(WeaponType.StoneAxe)));
        player.Game.In(() => player.Game.Engine.Scenes.Active.Add(axe.SceneObject));
        player.Game.In(() => axe.Transform.SetPose(eye.ToWorld(new(-0.3f, 0, 0.4f)), eye.Rotation * Maths.Yaw(90)));
        // The mesh is made once it is in view.
        player.Changes(() => { });
        Assert.InRange(player.Changes(() => axe.Enabled = false), 0.04f, 1);
        player.Game.In(() => axe.Enabled = axe.DissolvesAtEye = true);
        Assert.InRange(player.Changes(() => axe.Enabled = false), 0, 0.02f);
        player.Game.In(axe.SceneObject.DestroyNow);
    });

    /// <summary>The player stands right beside the wall that the sun shines on.</summary>
    [WindowFact]
    public void The_sun_does_not_shine_through_a_wall_on_a_player_at_the_lowest_quality() => window.Play(player =>
    {
        var (renderer, buildings) = (Renderer.Of(player.Game.Engine), player.Game.Bean<IBuildingManager>());
        var quality = renderer.Quality;
        var yaw = Maths.SignedAngle(Vector3.UnitZ, Maths.Flat(player.Forward), Vector3.UnitY);
        var light = LightSets.Day with
        {
            // Not the whole sun, as a little of its light reaches figures in the shade.
            Sun = LightSets.Day.Sun / 2, SunDirection = Vector3.Normalize(Vector3.Transform(new(-1, 0.7f, 0), Maths.Yaw(yaw))),
        };
        var sky = player.Game.In(() => new SceneObject("Sky").Add<Volume>(made => (made.Light, made.Priority) = (light, 100)));
        player.Game.In(() =>
        {
            renderer.Quality = Quality.Low;
            player.Game.Engine.Scenes.Active.Add(sky.SceneObject);
            buildings.SetFreeBuild(true);
            HouseDrawings.Cottage.Raise(buildings, player.Position - Vector3.Transform(new(-0.75f, 0, 2.6f), Maths.Yaw(yaw)), yaw);
        });
        player.Step(50);
        // The meshes are made once they are in view.
        player.Changes(() => { });
        Assert.InRange(player.Changes(() => sky.Light = light with { Sun = default }), 0, 0.002f);
        player.Game.In(() =>
        {
            sky.SceneObject.DestroyNow();
            renderer.Quality = quality;
            foreach (var piece in buildings.GetBuildingStates().ToArray())
                buildings.RemoveBuilding(piece.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            buildings.SetFreeBuild(false);
        });
        // The pieces fall for more than a second, and would be in the pictures of the next test.
        player.Step(80);
    });

    /// <summary>The loading screen has a light of its own, and the world is sometimes drawn behind it.</summary>
    [WindowFact]
    public void Shadows_turn_at_once_when_the_sun_stands_elsewhere() => window.Play(player =>
    {
        player.Leave();
        // The menu slides in.
        player.Step(60);
        var renderer = Renderer.Of(player.Game.Engine);
        Assert.All([1, 2, 3], frames => Assert.InRange(player.Changes(() =>
        {
            var evening = renderer.Light;
            renderer.Light = LightSets.Day;
            player.Step(frames);
            renderer.Light = evening;
        }), 0, 0.05f));
    });

    [WindowFact]
    public void The_sky_does_not_jump_when_the_moon_replaces_the_sun() => window.Play(player =>
    {
        var clock = player.Game.Bean<IWeatherManager>();
        player.Game.In(() => clock.SkipTimeTo(20.68f));
        player.Step(1);
        player.LookAt(player.Position + Renderer.Of(player.Game.Engine).Light.SunDirection * 100);
        Assert.InRange(player.Changes(() => clock.SkipTimeTo(20.71f)), 0, 0.01f);
        player.Game.In(() => clock.SkipTimeTo(15));
    });

    [WindowFact]
    public void The_water_of_Vizuvs_pond_is_black_until_he_is_beaten() => window.Play(player =>
    {
        var (game, before) = (player.Game, player.Position);
        Stand(StoryPlaces.Arena + Vector3.UnitY);
        var black = player.MedianLight(LightSets.Day);
        game.In(game.Bean<IMainQuestManager>().OnVizuvBeaten);
        player.Step(250);
        var clear = player.MedianLight(LightSets.Day);
        Stand(before);
        Assert.True(clear > 2 * black, $"The brightness of the water is {black} and then {clear}.");

        void Stand(Vector3 place)
        {
            game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(place));
            player.Step(100);
        }
    });

    /// <summary>New land with ponds comes again and again while a player walks.</summary>
    [WindowFact]
    public void Ponds_that_are_gone_take_no_memory() => window.Play(player =>
    {
        var ponds = Enumerable.Range(0, 12).Select(_ => ShowPond(player)).ToArray();
        GC.Collect();
        Assert.Contains(ponds, pond => !pond.IsAlive);
    });

    [WindowFact]
    public void Spirits_see_the_ground_in_thickets_where_no_moonlight_falls() => window.Play(player =>
        Assert.InRange(player.MedianLight(LightSets.SpiritAt(player.Position.Y, thicket: 1) with { Sun = default }), 0.2f, 0.6f));

    /// <summary>The replaced sine first reduces the angle to a single turn, as most graphics cards do.</summary>
    [WindowFact]
    public void Clouds_look_the_same_on_graphics_cards_with_an_inexact_sine() => window.Play(player =>
    {
        Assert.Equal(Clouds("").Pixels, Clouds("sin(x) sin(fract((x) * 0.15915494) * 6.2831853)").Pixels);

        Picture Clouds(string sine)
        {
            using var sky = new ShaderProgram("fullscreen.vert", "sky.frag", "DOME_ALONE", sine);
            using var all = new FullScreen();
            DrawingState.Begin();
            DrawingState.Flat();
            sky.Use();
            all.Draw();
            var picture = Picture.OfWindow(player.Screen);
            DrawingState.End();
            return picture;
        }
    });

    private static bool IsSceneryCovered(WindowPlayer player) => player.Game.In(() =>
        player.Game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<SceneryCover>())
            .Any(cover => cover.SceneObject.ActiveSelf));

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference ShowPond(WindowPlayer player)
    {
        var pond = player.Game.In(() => new SceneObject("Pond").Add<WaterSurface>());
        var place = player.Position;
        pond.Fill(new(place.X - 20, place.Z - 20), new(place.X + 20, place.Z + 20), 4, (_, _) => 1);
        player.Changes(() =>
        {
            pond.Transform.Position = place + Vector3.UnitY / 2;
            player.Game.Engine.Scenes.Active.Add(pond.SceneObject);
        });
        player.Game.In(pond.SceneObject.DestroyNow);
        return new(pond.Data);
    }
}

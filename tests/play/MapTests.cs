using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Tests.Play;

/// <summary>The map that all friends share.</summary>
public sealed partial class MapTests : IDisposable
{
    /// <summary>A cell so far away that players can't see it from the start.</summary>
    private static readonly (int Column, int Row) farAway = (5, 0);

    private readonly TestRoom room = Companion.NewRoom();

    [Fact]
    public void Explored_land_and_marks_are_on_the_maps_of_all_players_and_saved()
    {
        var host = new Companion(room);
        var code = host.Host();
        var scout = new Companion(room);
        scout.Visit(code);
        Assert.False(Knows(host));
        scout.Game.In(() => scout.Game.Bean<IPlayerManager>().TeleportPlayer(new(200, 0, 20)));
        room.Until(() => Knows(host), what: "The host's map shows the land around the scout");
        scout.Game.In(() => MapOf(scout).AddSyncMark(new MapMark(new Vector3(250, 0, 12), MarkType.Food)));

        var late = new Companion(room);
        late.Visit(code);
        Companion[] all = [host, scout, late];
        room.Until(() => all.All(one => Knows(one) && Colors(one).Length == 3), what: "All three players have the same map");
        Assert.Equal([MarkType.Player1, MarkType.Player2, MarkType.Player3], Colors(late));
        Assert.All(all, one => Assert.Equal(Colors(host), Colors(one)));
        Assert.All(all, one => Assert.True(HasMark(one)));

        scout.Leave();
        room.Until(() => Colors(host) is [MarkType.Player1, MarkType.Player3], what: "The scout's colour is free again");
        late.Leave();
        host.Leave();
        host.Host();
        Assert.True(Knows(host), "The explored land is forgotten.");
        Assert.True(HasMark(host), "The mark is forgotten.");
        Assert.Equal([MarkType.Player1], Colors(host));

        // The first press opens the map, the next one closes it.
        foreach (var isOpen in new[] { true, false, true })
        {
            host.Tap(Key.M);
            Assert.Equal(isOpen, MapOf(host).IsMapOpen());
        }
        // A mark at the player's own place is visible at once, and can be removed again.
        Assert.Contains("Set a mark here", host.Words());
        host.Click($"{MarkType.Forest}");
        Assert.DoesNotContain("Set a mark here", host.Words());
        host.Click("Take it off");
        Assert.Contains("Set a mark here", host.Words());
        // On a slow connection, a player clicks twice before he sees a mark. It is still only one.
        room.Conditions.Delay = 0.2;
        host.Click($"{MarkType.Forest}", $"{MarkType.Mission}");
        room.Until(() => Types(host).Contains(MarkType.Mission), what: "The mark has the type that was clicked last");
        Assert.DoesNotContain(MarkType.Forest, Types(host));
        host.Game.In(host.Game.Bean<IPlayerManager>().KillLocalPlayer);
        room.Until(() => !MapOf(host).IsMapOpen(), what: "The map closes when the player dies");
    }

    [Fact]
    public void A_player_finds_his_friend_in_the_list_of_the_map()
    {
        var host = new Companion(room);
        var friend = new Companion(room);
        friend.Visit(host.Host());
        // In the first second, guests are taken to their host.
        room.Step(100);
        friend.Game.In(() => friend.Game.Bean<IPlayerManager>().TeleportPlayer(new(300, 0, 100)));
        var mark = host.Game.In(() => MapOf(host).GetShownMarks().Single(mark => mark.markType == MarkType.Player2));
        room.Until(() => host.Game.In(mark.GetWorldPosition).X > 290, what: "The host knows where the friend is");
        host.Tap(Key.M);
        host.Click("Where are the others?");
        host.Click(mark.listElement!.Name.SceneObject);
        room.Until(() => MapOf(host).GetMapCameraPosition().X > 290, what: "The map shows the friend");
        room.Step(10);
        Assert.DoesNotContain("Nobody has been here", host.Words());
        host.Click("Place");
        Assert.Contains("Where are the others?", host.Words());
    }

    [Fact]
    public void Two_fingers_and_the_mouse_wheel_zoom_the_map()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.M);
        var (map, middle) = (player.Game.Bean<IMapManager>(), player.Game.Engine.Module<Screen>().Size / 2);
        player.Step(30);
        var (before, place, fingers) = (map.GetZoom(), map.GetMapCameraPosition(), new Vector2(60, 0));
        for (; fingers.X < 160; fingers.X += 10)
        {
            player.Hand.Touch(1, middle - fingers);
            player.Hand.Touch(2, middle + fingers);
            player.Step(1);
        }
        player.Step(30);
        var near = map.GetZoom();
        Assert.InRange(near, 0, before - 0.1f);
        Assert.InRange(Vector3.Distance(place, map.GetMapCameraPosition()), 0, 0.1f);
        player.Hand.Lift(1);
        player.Hand.Lift(2);
        player.Hand.TurnWheel(-2);
        player.Step(30);
        Assert.InRange(map.GetZoom(), near + 0.1f, 1);
    }

    [Fact]
    public void The_key_of_the_map_opens_it_over_another_screen_and_leads_back_there()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (map, bag) = (player.Game.Bean<IMapManager>(), player.Game.Bean<IInventoryUIController>());
        player.Tap(Key.I);
        foreach (var isOpen in new[] { true, false, true })
        {
            player.Tap(Key.M);
            Assert.Equal((isOpen, true), (map.IsMapOpen(), bag.IsActive()));
        }
        player.Game.In(() => player.Game.Bean<IYesNoView>().OpenWithStandardConfig("", null, null));
        player.Tap(Key.M);
        Assert.True(map.IsMapOpen(), "The key closes the map below a question.");
    }

    [Fact]
    public void The_keys_for_walking_move_the_open_map_instead_of_the_player()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var map = player.Game.Bean<IMapManager>();
        // A player who looks at the map while he runs still holds the key, but the map has to show where he is.
        player.Hand.Press(Key.W);
        player.Step(20);
        player.Tap(Key.M);
        player.Step(30);
        var here = player.Position;
        Assert.InRange(Vector3.Distance(Maths.Flat(here), Maths.Flat(map.GetMapCameraPosition())), 0, 1);
        player.Hand.Release(Key.W);
        player.Step(2);
        foreach (var (key, way) in new[]
        {
            (Key.W, Vector3.UnitZ), (Key.D, Vector3.UnitX), (Key.S, -Vector3.UnitZ), (Key.A, -Vector3.UnitX),
        })
        {
            var before = map.GetMapCameraPosition();
            player.Hand.Press(key);
            player.Step(25);
            player.Hand.Release(key);
            player.Step(2);
            Assert.InRange(Vector3.Distance(Vector3.Normalize(map.GetMapCameraPosition() - before), way), 0, 0.01f);
        }
        Assert.InRange(Vector3.Distance(here, player.Position), 0, 0.1f);
    }

    [Fact]
    public void The_map_stands_still_while_a_lesson_waits_for_a_click_on_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.M);
        var (map, middle) = (player.Game.Bean<IMapManager>(), player.Game.Engine.Module<Screen>().Size / 2);
        var land = ((MapView)player.Game.Bean<IMapView>()).Parts.MapInteract.SceneObject;
        var lesson = player.Game.In(() => SceneContext.Instance.InjectDependenciesTo(land.Add<MapClickTutorialAgent>()));
        player.Game.In(lesson.ActivateAgent);
        player.Step(30);
        var before = (map.GetZoom(), map.GetMapCameraPosition());
        player.Click("+");
        player.Hand.TurnWheel(-2);
        // One finger drags the map, and a second one zooms it.
        for (var moved = 0; moved < 200; moved += 10)
        {
            player.Hand.Touch(1, middle + new Vector2(moved, 0));
            if (moved >= 100)
                player.Hand.Touch(2, middle - new Vector2(moved, 0));
            player.Step(1);
        }
        player.Step(30);
        Assert.Equal(before, (map.GetZoom(), map.GetMapCameraPosition()));
        player.Hand.Lift(1);
        player.Hand.Lift(2);
        player.Step(1);
        player.Hand.TurnWheel(-2);
        player.Step(30);
        Assert.True(map.GetZoom() > before.Item1, "The map can't be zoomed after the click.");
    }

    [Fact]
    public void The_pictures_of_the_map_are_freed_with_their_world()
    {
        var player = new Companion(room);
        player.Host();
        // The large map gets its picture when it is first opened.
        player.Tap(Key.M);
        player.Tap(Key.M);
        var pictures = player.Game.In(() => player.Game.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<ChartView>(inactiveToo: true))
            .SelectMany(view => new[] { view.Target!, view.Explored!.Refreshed() })
            .ToArray());
        Assert.NotEmpty(pictures);
        player.Leave();
        Assert.All(pictures, picture => Assert.True(picture.IsDisposed));
    }

    public void Dispose() => room.Dispose();

    private static IMapManager MapOf(Companion one) => one.Game.Bean<IMapManager>();

    private static bool Knows(Companion one) => one.Game.In(() => MapOf(one).IsFogOpen(farAway.Column, farAway.Row));

    private static bool HasMark(Companion one) => one.Game.In(() => MapOf(one).GetShownMarks().Any(mark => mark.markType == MarkType.Food));

    private static MarkType[] Colors(Companion one) => [.. Types(one).Where(MapMark.IsPlayer).Order()];

    private static MarkType[] Types(Companion one) => one.Game.In(() =>
        MapOf(one).GetShownMarks().Select(mark => mark.markType).ToArray());
}

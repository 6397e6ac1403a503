using System.Numerics;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class MapTests
{
    [Fact]
    public void A_mark_on_the_small_map_is_kept_there_after_a_restart()
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
        {
            player.PlayAlone();
            player.Tap(Key.M);
            player.Click($"{MarkType.Forest}", "Keep on the small map");
        }
        using (var player = new SoloPlayer(new() { SaveFolder = saves }))
        {
            player.PlayAlone();
            Assert.True(player.Game.In(() => player.Game.Bean<IMapManager>().GetShownMarks()
                .Single(mark => mark.markType == MarkType.Forest).IsTrack()));
        }
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void Friends_who_stand_together_in_the_village_are_visible_and_their_names_can_all_be_read()
    {
        using var friends = new Friends(1);
        friends[0].In(() => friends[0].Bean<IBuildingManager>()
            .BuildOnWorldPoint(BuildingType.Bonfire, new(0, 1, 5), Quaternion.Identity, true, false, null));
        for (var guest = 1; guest < 4; guest++)
            friends.Join();
        friends.Room.Step(100);
        foreach (var key in new[] { Key.None, Key.M })
        {
            friends[0].Engine.Module<InputDevices>().Script.Tap(key);
            friends.Room.Step(10);
            var names = friends[0].In(() => friends[0].Bean<IMapManager>().GetShownMarks()
                .Select(mark => mark.mapMarkUI!).Where(icon => icon.ShowsPlayerName).Select(AreaOf).ToArray());
            Assert.Equal(3, names.Length);
            var icons = friends[0].In(() => friends[0].Bean<IMapManager>().GetShownMarks()
                .ToLookup(mark => MapMark.IsPlayer(mark.markType), mark => mark.mapMarkUI!.SceneObject.SiblingIndex));
            Assert.True(icons[false].Max() < icons[true].Min(), "The icon of a building covers a friend.");
            foreach (var (i, name) in names.Index())
                Assert.All(names[..i], other => AssertApart(name, other));
        }
        // Each move of a name has the whole interface painted again.
        var painted = 0;
        friends.Room.Until(() => painted == (painted = friends[0].Engine.Module<UserInterface>().Version), 20,
            "A frame in which nothing moves on the host's screen");
    }

    [Fact]
    public void No_icon_on_the_small_map_covers_the_name_of_a_friend_north_of_the_player()
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        // In the first second, guests are taken to their host.
        friends.Room.Step(100);
        var place = host.In(() => Friends.AvatarOf(host)!.Transform.Position) + new Vector3(0, 1, 15);
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(place));
        friends.Room.Step(50);
        var marks = host.In(() => host.Bean<IMapManager>().GetShownMarks().Where(mark => MapMark.IsPlayer(mark.markType))
            .ToLookup(mark => mark.IsMyPlayer(), mark => mark.mapMarkUI!));
        AssertApart(AreaOf(marks[false].Single()), marks[true].Single().SceneObject.Rect().ScreenRect);
    }

    /// <summary>Where the friend stands, in metres from the host.</summary>
    [Theory]
    [InlineData(0, -400)]
    [InlineData(-500, 50)]
    public void The_name_of_a_friend_beyond_the_edge_of_the_map_can_be_read(float x, float z)
    {
        using var friends = new Friends(2);
        var (host, guest) = (friends[0], friends[1]);
        // In the first second, guests are taken to their host.
        friends.Room.Step(100);
        host.Engine.Module<InputDevices>().Script.Tap(Key.M);
        friends.Room.Step(10);
        var icon = host.In(() => host.Bean<IMapManager>().GetShownMarks().Single(mark => mark.mapMarkUI!.ShowsPlayerName).mapMarkUI!);
        var width = icon.NameArea.Width;
        guest.In(() => guest.Bean<IPlayerManager>().TeleportPlayer(new(x, 30, z)));
        friends.Room.Until(() => icon.Beyond.ActiveSelf, 5, "The friend's icon waits at the edge");
        friends.Room.Settle();
        Assert.Equal(width, icon.NameArea.Width, 1f);
        AssertApart(AreaOf(icon), icon.Beyond.Children[0].Rect().ScreenRect);
    }

    [Fact]
    public void Tombs_that_get_the_icons_of_friends_who_have_left_show_their_last_days_right_below()
    {
        using var friends = new Friends(4);
        var host = friends[0];
        friends.Room.Step(60);
        for (var guest = 3; guest > 0; guest--)
            friends[guest].In(() => friends[guest].Engine.Rooms.Disconnect());
        friends.Room.Step(60);
        for (var i = 0; i < 3; i++)
        {
            host.In(() => host.Bean<IInventoryManager>().AddToInventory(ResourceType.Stone, 1, default));
            host.In(() => host.Bean<IInventoryManager>().DropTomb());
            friends.Room.Step(30);
        }
        Label[] labels = [.. host.In(() => host.Bean<IMapManager>().GetShownMarks())
            .Where(mark => mark.markType == MarkType.Tomb).Select(mark => mark.mapMarkUI!.Label)];
        Assert.Equal((3, 1), (labels.Length, labels.Select(label => label.Rect().AnchoredPosition).Distinct().Count()));
        Assert.All(labels, label => Assert.Equal("", label.Text));
        host.In(() => host.Bean<IBoxManager>().SetMyTombsTimer(10_000));
        friends.Room.Step(30);
        Assert.All(labels, label => Assert.StartsWith("00:0", label.Text, StringComparison.Ordinal));
    }

    [Fact]
    public void Marks_of_home_and_of_the_next_story_step_are_visible_on_the_map()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (map, buildings) = (player.Game.Bean<IMapManager>(), player.Game.Bean<IBuildingManager>());
        string[] home = [BuildingType.BoundaryPost, BuildingType.Bonfire, BuildingType.CampingBed];
        player.Game.In(() =>
        {
            buildings.SetFreeBuild(true);
            foreach (var (place, building) in home.Index())
                buildings.BuildOnWorldPoint(
                    building, player.Position + new Vector3(2 + 2 * place, 0, 2), Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Until(() => home.All(building => Marks(building).Any()), "The map shows all buildings of the home");
        // Side by side, the marks would hide each other: on the small map the post stands for all of them, and when the map is
        // zoomed in, each one is visible.
        player.Step(3);
        Assert.Equal([BuildingType.BoundaryPost], home.Where(building => Marks(building).Any(IsSeen)));
        player.Tap(Key.M);
        player.Step(3);
        // The map's buttons now act on the post, which is nearest. But it must not hide the player who stands there.
        Assert.Equal(BuildingType.BoundaryPost, player.Game.Bean<IMapView>().GetActiveMark()?.buildingName);
        Assert.Same(map.GetShownMarks().MaxBy(Height), map.GetShownMarks().Single(mark => mark.IsMyPlayer()));
        // A mark that the player sets on the post can be taken off again.
        player.Click($"{MarkType.Forest}");
        player.Click("Take it off");
        Assert.Equal(BuildingType.BoundaryPost, player.Game.Bean<IMapView>().GetActiveMark()?.buildingName);
        player.Game.In(() => map.SetZoom(0));
        player.Step(30);
        Assert.Equal(home, home.Where(building => Marks(building).Any(IsSeen)));

        Assert.InRange(Vector3.Distance(Goal(), Maths.Flat(StoryStates.Veles)), 0, 3);
        player.Game.In(() => player.Game.Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple));
        player.Step(3);
        Assert.InRange(Vector3.Distance(Goal(), StoryStates.Temple), 0, 3);

        player.Game.In(buildings.RemoveAllBuilding);
        player.Until(() => !home.Any(building => Marks(building).Any()), "The map no longer shows the removed buildings");

        IEnumerable<MapMark> Marks(string building) => map.GetShownMarks().Where(mark => mark.buildingName == building);

        static bool IsSeen(MapMark mark) => mark.mapMarkUI!.Seen.Active;

        static int Height(MapMark mark) => mark.mapMarkUI!.SceneObject.SiblingIndex;

        Vector3 Goal() =>
            player.Game.In(() => Assert.Single(map.GetShownMarks(), mark => mark.markType == MarkType.NPC).GetWorldPosition());
    }

    [Fact]
    public void A_mark_that_waits_at_the_edge_of_the_map_points_to_its_place()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var map = player.Game.Bean<IMapManager>();
        player.Game.In(() =>
        {
            map.AddSyncMark(new MapMark(player.Position + new Vector3(0, 0, -400), MarkType.Food));
            map.AddSyncMark(new MapMark(player.Position + new Vector3(5, 0, 5), MarkType.Forest));
        });
        player.Tap(Key.M);
        player.Step(3);
        var (far, near) = (Icon(MarkType.Food), Icon(MarkType.Forest));
        Assert.True(far.Beyond.Active && !near.Beyond.Active);
        Assert.True(player.Game.In(() => far.Beyond.Children[0].Rect().ScreenRect.Top < far.Rect().ScreenRect.Centre.Y));

        MapMarkUI Icon(MarkType type) => map.GetShownMarks().Single(mark => mark.markType == type).mapMarkUI!;
    }

    [Fact]
    public void Nothing_covers_the_mark_of_a_tomb_beyond_the_lower_edge_of_the_map()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var map = player.Game.Bean<IMapManager>();
        player.Game.In(() =>
        {
            player.Game.Bean<IBuildingManager>().SetFreeBuild(true);
            player.Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.BoundaryPost, player.Position + new Vector3(4, 0, 0), Quaternion.Identity, grounded: true, moved: false, null);
            player.Game.Bean<IInventoryManager>().DropTomb();
        });
        Assert.True(Height(MarkType.Player1) > Height(MarkType.Tomb), "The tomb can cover the player on the small map.");
        player.Shorten(player.Position + new Vector3(0, 30, 150));
        player.Tap(Key.M);
        player.Step(10);
        var tomb = map.GetShownMarks().Single(mark => mark.markType == MarkType.Tomb).mapMarkUI!;
        var invitation = ((MapView)player.Game.Bean<IMapView>()).Parts.Invitation.Rect().ScreenRect;
        var arrow = tomb.Beyond.Children[0].Rect().ScreenRect;
        Assert.InRange(MathF.Min(arrow.Y, tomb.Label.RectTransform.ScreenRect.Y), invitation.Top, invitation.Top + 20);
        Assert.False(map.GetShownMarks().Single(mark => mark.buildingName == BuildingType.BoundaryPost).mapMarkUI!.Seen.Active);
        Assert.True(Height(MarkType.Tomb) > Height(MarkType.NPC), "The icon of a quest can cover the tomb.");

        int Height(MarkType type) => map.GetShownMarks().Single(mark => mark.markType == type).mapMarkUI!.SceneObject.SiblingIndex;
    }

    /// <summary>The cursor appears in the middle of the window, where the map shows the player.</summary>
    [Fact]
    public void No_text_appears_over_the_surroundings_of_a_player_who_opens_the_map()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.M);
        player.Hand.MoveTo(player.Game.Engine.Module<Screen>().Size / 2);
        player.Step(5);
        var words = player.Words().ToArray();
        player.Step(40);
        Assert.Equal(words, player.Words());
    }

    [Fact]
    public void Marks_lie_where_they_are_set_even_if_the_window_has_changed_its_size_since_the_map_was_opened()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Tap(Key.M);
        var screen = player.Game.Engine.Module<Screen>();
        screen.Resize(screen.Width * 2, screen.Height + 200);
        player.Step(3);
        player.Click($"{MarkType.Forest}");
        var mark = player.Game.Bean<IMapManager>().GetShownMarks().Single(mark => mark.markType == MarkType.Forest);
        Assert.InRange(Vector3.Distance(player.Game.In(mark.GetWorldPosition), Maths.Flat(player.Position)), 0, 0.1f);
        Assert.Same(mark, player.Game.Bean<IMapView>().GetActiveMark());
    }

    private static void AssertApart(Rect one, Rect other) => Assert.True(
        Rect.Between(Vector2.Max(one.Min, other.Min), Vector2.Min(one.Max, other.Max)).Shrink(1).IsEmpty, $"{one} covers {other}.");

    /// <summary>Returns the area that the letters of a name cover.</summary>
    private static Rect AreaOf(MapMarkUI icon)
    {
        var (line, size) = (icon.Label.Rect().ScreenRect.Centre, icon.NameArea.Size);
        return Rect.Between(line - size / 2, line + size / 2);
    }
}

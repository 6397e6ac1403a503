using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Store = Drelan.Kesh.Mission.RoomPropertiesManager.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class RoomPropertiesTests
{
    private readonly List<string> told = [];

    [Fact]
    public void Entries_written_without_a_room_are_sent_when_there_is_one()
    {
        using var game = Start(out var store);
        store.SetProperty("a", 1, false);
        store.SetProperty("a", 5, true);
        store.SetProperty("gone", 1, false);
        store.SetProperty<object?>("gone", null, false);
        Assert.Equal((5, 0, null), (store.GetProperty<int>("a"), store.GetProperty<int>("gone"), store.GetProperty<string>("none")));
        Enter(game);
        Assert.Equal(5, store.GetProperty<int>("a"));
        game.Step();
        game.Step();
        Assert.Equal(["a=5"], told);
        Assert.Equal(["a"], store.GetProperties().Keys);
    }

    [Fact]
    public void Plain_writes_are_reported_together_and_safe_ones_entry_by_entry()
    {
        using var game = Start(out var store);
        Enter(game);
        store.SetAllProperty(new Dictionary<string, int> { ["a"] = 1, ["b"] = 2 }, false);
        store.SetAllProperty(new Dictionary<string, int> { ["a"] = 1, ["b"] = 3, ["c"] = 4 }, true);
        store.SetCustomPlayerPropertySafe(1, "hat", "red");
        Assert.Equal(["a=1 b=2", "b=3", "c=4"], told);
        Assert.Equal("red", game.Engine.Rooms.LocalPlayer.Properties["hat"]);

        store.SetAllProperty(new Dictionary<string, int> { ["d"] = 1, [""] = 2 }, false);
        store.SetAllProperty<int>(null!, false);
        store.SetProperty("", 3, false);
        Assert.Equal(3, told.Count);
        Assert.Equal(
            [
                "RoomPropertiesManager: Property set all error. Key: , Value: 2",
                "RoomPropertiesManager: Property set all error. Null values.",
                "RoomPropertiesManager: Property set error. Key: , Value: 3",
            ],
            game.TakeErrors());
    }

    private TestGame Start(out IRoomPropertiesManager store)
    {
        var game = TestGame.WithBeans(o => o.With<LoadSceneManager>().With<Store>());
        store = game.Bean<IRoomPropertiesManager>();
        store.AddListener<OnRoomPropertiesUpdateEvent>(
            parameters => told.Add(string.Join(' ', parameters.properties.Select(pair => $"{pair.Key}={pair.Value}"))),
            EventContextType.Global);
        return game;
    }

    private static void Enter(TestGame game)
    {
        game.Engine.Rooms.OfflineMode = true;
        game.In(() => game.Engine.Rooms.Create("offline", new()));
    }
}

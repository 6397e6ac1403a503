using Drelan.Kesh.Global.GameStart;
using Drelan.Rooms;
using static Drelan.Kesh.Tests.Rooms.SharedWorld;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>A guest who wants to fill up the host's world, and comes again under another name when he is stopped.</summary>
public sealed class GreedyGuestTests
{
    [Fact]
    public void The_host_limits_how_many_records_a_guest_can_add()
    {
        using var room = InMenu(4);
        var code = Host(room[0], room);
        Visit(room[1]);
        Visit(room[2]);
        Assert.InRange(Add(room[2], 200), 5000, 10_100);
        room[2].In(room[2].Engine.Rooms.Disconnect);
        room.Settle();
        Visit(room[3]);
        Assert.InRange(Add(room[3], 100), 0, 500);
        // As many changes as when a whole village falls down.
        Assert.Equal(100 * 64, Add(room[1], 100));

        void Visit(TestGame game)
        {
            game.Start(GameStartType.Client, code);
            room.Until(() => CratesOf(game) is not null);
        }

        int Add(TestGame game, int times)
        {
            var (before, answers) = (CratesOf(room[0])!.Sync.GetCache().Count, 0);
            for (var i = 0; i < times; i++)
                game.In(() => CratesOf(game)!.Sync.ConcurrentChange(
                    [], [.. Enumerable.Range(0, 64).Select(_ => new Crate { id = Guid.NewGuid().ToString() })], _ => answers++));
            room.Until(() => answers == times);
            return CratesOf(room[0])!.Sync.GetCache().Count - before;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10_000)]
    public void The_server_limits_how_many_records_a_guest_can_add(int bytes)
    {
        using var room = TestRoom.Start(2);
        for (var name = 0; name < 3; name++)
        {
            var enemy = Intruder.Enter(room, "test room");
            for (var i = 0; i < 4000; i++)
                Intruder.Say(enemy, ToServer.SetProperties, wire =>
                {
                    wire.Int(0);
                    wire.Int(1);
                    wire.Bool(false);
                    wire.Count(1);
                    wire.Text($"{name} {i}");
                    wire.BlockOrNone(new byte[bytes]);
                });
            room.Settle();
            enemy.Dispose();
        }
        var kept = room[0].Engine.Rooms.CurrentRoom!.Properties;
        Assert.InRange(kept.Count, 50, 3100);
        Assert.InRange(kept.Count * bytes, 0, 1_000_000);
        room[1].Engine.Rooms.SetRoom([new("friend", new byte[100_000])]);
        room.Settle();
        Assert.Contains("friend", kept.Keys);
    }

    [Fact]
    public void All_rooms_together_stay_within_the_memory_of_the_server()
    {
        using var room = TestRoom.Start(2, limits: new() { TotalBytes = 50_000 });
        Write("large", new byte[60_000]);
        Write("more", 1);
        Assert.DoesNotContain("more", room[1].Engine.Rooms.CurrentRoom!.Properties.Keys);
        Write("large", null);
        Write("more", 2);
        Assert.Contains("more", room[1].Engine.Rooms.CurrentRoom!.Properties.Keys);

        void Write(string key, object? value)
        {
            room[0].Engine.Rooms.SetRoom([new(key, value)]);
            room.Settle();
        }
    }
}

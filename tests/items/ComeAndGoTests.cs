using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Items;

/// <summary>
/// Players do anything they can with their things, while their games, and that of the host, are killed, left and started again at
/// the worst moments. When all of them are back, nothing is missing or doubled.
/// </summary>
public sealed class ComeAndGoTests : IDisposable
{
    /// <summary>Number of actions. Set KESH_MOVES for a longer run.</summary>
    private static readonly int moves = int.TryParse(Environment.GetEnvironmentVariable("KESH_MOVES"), out var number) ? number : 1500;

    private readonly string folder = Directory.CreateTempSubdirectory("kesh-visitors-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_item_is_lost_while_players_come_leave_and_are_killed(int seed)
    {
        var random = new Random(seed);
        using var room = TestRoom.Apart(0);
        var players = Enumerable.Range(0, 3).Select(i => new Visitor(room, Path.Combine(folder, $"{i}"), slowness: i)).ToArray();
        foreach (var player in players)
            player.Come();
        ItemMoves.Begin([.. players.Select(player => player.Game!)], frames => room.Step(frames));
        var before = ItemMoves.Count([.. players.Select(player => player.Game!)]);
        for (var done = 0; done < moves;)
        {
            room.Conditions.Delay = random.Next(4) * 0.04;
            for (var i = 0; i < 60; i++, done++)
            {
                if (players[random.Next(players.Length)] is { Game: { } game })
                    game.In(() => ItemMoves.Move(game, random));
                if (random.Next(3) == 0)
                    room.Step(random.Next(4));
                if (random.Next(20) == 0)
                    ComeOrGo(players, random, room);
            }
            foreach (var player in players)
                if (player.Game is null)
                    player.Come();
            // One answer may lead to the next question, so this takes a while.
            room.Conditions.Delay = 0;
            room.Step(100);
            var games = players.Select(player => player.Game!).ToArray();
            Assert.All(games, game => Assert.Empty(
                game.In(() => game.Bean<IPreferenceManager>().LoadValue(HandOverManager.UnansweredKey, new List<HandOver>()))));
            Assert.Equal(before, ItemMoves.Count(games));
        }
    }

    private static void ComeOrGo(Visitor[] players, Random random, TestRoom room)
    {
        var player = players[random.Next(players.Length)];
        if (player.Game is null)
        {
            // Guests can't enter a world without a host.
            if (players[0].Game is not null)
                player.Come();
            return;
        }
        player.Go(killed: random.Next(3) > 0);
        if (player != players[0])
            return;
        // Guests notice a little later that the host is gone, and then go back to their menus.
        for (var i = random.Next(10); i > 0; i--)
        {
            if (players[random.Next(1, players.Length)] is { Game: { } game })
                game.In(() => ItemMoves.Move(game, random));
            room.Step();
        }
        foreach (var friend in players)
            if (friend.Game is not null)
                friend.Go(killed: false);
        player.Come();
    }
}

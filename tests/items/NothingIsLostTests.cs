namespace Drelan.Kesh.Tests.Items;

/// <summary>
/// Three players do anything they can with their things, often several of them with the same thing at the same moment. Whatever
/// happens, all things are still there at the end.
/// </summary>
public sealed class NothingIsLostTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_item_is_lost_between_three_players(int seed)
    {
        using var room = TestRoom.Start(players: 3);
        var games = Enumerable.Range(0, room.Count).Select(i => room[i]).ToArray();
        foreach (var game in games)
        {
            game.OpenItems();
            room.Settle();
        }
        Play(games, frames => room.Step(frames), rounds: 40, seed);
    }

    /// <summary>For a single player, every answer comes while the question is still being asked.</summary>
    [Fact]
    public void No_item_is_lost_by_a_player_who_plays_alone()
    {
        using var game = new TestGame().OpenItems();
        Play([game], frames => game.Step(frames), rounds: 30, seed: 3);
    }

    private static void Play(TestGame[] games, Action<int> step, int rounds, int seed)
    {
        ItemMoves.Begin(games, step);
        var random = new Random(seed);
        var before = ItemMoves.Count(games);
        for (var round = 0; round < rounds; round++)
        {
            for (var move = 0; move < 25; move++)
            {
                var player = games[random.Next(games.Length)];
                player.In(() => ItemMoves.Move(player, random));
                if (random.Next(3) == 0)
                    step(random.Next(3));
            }
            step(10);
            Assert.Equal(before, ItemMoves.Count(games));
        }
    }
}

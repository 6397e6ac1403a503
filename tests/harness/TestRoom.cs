using System.Runtime.CompilerServices;
using Drelan.Rooms;

namespace Drelan.Kesh.Tests;

/// <summary>Several whole games on one server in memory, which are stepped in turn on the test's thread. The first one hosts.</summary>
public sealed class TestRoom : IDisposable
{
    private const string Name = "test room";

    private readonly List<TestGame> games = [];
    private readonly Dictionary<TestGame, LocalLink> lines = [];
    private readonly Action<GameEngine>? prepare;
    private double time;

    private TestRoom(Action<GameEngine>? prepare, RoomsLimits? limits)
    {
        this.prepare = prepare;
        Network = new(() => time, limits);
        Conditions = new(Network, () => time);
    }

    public LocalNetwork Network { get; }

    /// <summary>How slow and lossy the connections are. Perfect by default.</summary>
    public NetworkConditions Conditions { get; }

    public int Count => games.Count;

    public TestGame this[int index] => games[index];

    /// <summary>Starts several games, all in one room.</summary>
    /// <param name="prepare">Runs inside each game before its first frame.</param>
    public static TestRoom Start(int players, Action<GameEngine>? prepare = null, RoomsLimits? limits = null)
    {
        var room = Apart(players, prepare, limits);
        for (var i = 0; i < players; i++)
            room.Enter(room[i]);
        return room;
    }

    /// <summary>Starts several games on one server, none of them in a room yet.</summary>
    public static TestRoom Apart(int players, Action<GameEngine>? prepare = null, RoomsLimits? limits = null)
    {
        var room = new TestRoom(prepare, limits);
        for (var i = 0; i < players; i++)
            room.Add();
        return room;
    }

    /// <param name="bare">Whether the game lacks the scenes and services that the others have.</param>
    /// <param name="saves">Save folder of a player who has played before, or null for a new one.</param>
    public TestGame Add(bool bare = false, string? saves = null)
    {
        var game = new TestGame(new() { RoomsNetwork = Conditions, SaveFolder = saves }, bare ? null : prepare);
        games.Add(game);
        return game;
    }

    /// <summary>Adds one more player, who enters the room.</summary>
    public TestGame Join(string? saves = null)
    {
        var game = Add(saves: saves);
        Enter(game);
        return game;
    }

    /// <inheritdoc cref="TestGame.Step"/>
    public void Step(int frames = 1, double seconds = GameClock.PhysicsStep)
    {
        for (; frames > 0; frames--)
        {
            time += seconds;
            Network.Server.Tick();
            foreach (var game in games.ToArray())
                game.Step(seconds: seconds);
        }
    }

    /// <summary>Steps all games until the condition is true. Fails the test if that takes longer than the given time.</summary>
    /// <param name="what">What has to happen, for the message if it doesn't. By default the code of the condition.</param>
    public void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var end = time + seconds; time < end; Step())
            if (condition())
                return;
        Assert.Fail($"This has not happened within {seconds} s: {what}");
    }

    /// <summary>Runs long enough for all messages on their way to arrive and be answered.</summary>
    public void Settle() => Step(10);

    /// <summary>Ends a game without a message to the others, as a crash does.</summary>
    public void Lose(TestGame game)
    {
        (lines.GetValueOrDefault(game) ?? Network.Links[games.IndexOf(game)]).Break();
        Close(game);
    }

    /// <summary>Ends a game as its player does by closing the window.</summary>
    public void Close(TestGame game)
    {
        games.Remove(game);
        game.Dispose();
    }

    public void Dispose()
    {
        foreach (var game in games.ToArray())
            game.Dispose();
    }

    /// <summary>Brings a game into the room. The first game creates it.</summary>
    public void Enter(TestGame game)
    {
        game.In(() => game.Engine.Rooms.Connect());
        lines[game] = Network.Links[^1];
        Until(() => game.Engine.Rooms.ConnectedAndReady);
        game.In(() => games.Any(other => other.Engine.Rooms.InRoom) ? game.Engine.Rooms.Join(Name) : game.Engine.Rooms.Create(Name, new()));
        Until(() => game.Engine.Rooms.InRoom);
    }
}

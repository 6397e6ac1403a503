using Drelan.Kesh.Content;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class RealSceneTests
{
    /// <summary>The game scene starts only in a room. The tests that play the game cover it.</summary>
    private const string NeedsRoom = "GameScene";

    [Fact]
    public void Every_scene_of_the_game_starts_all_its_beans()
    {
        using var all = Prepare();
        foreach (var name in all.Engine.Scenes.Names.Where(name => name != NeedsRoom))
        {
            using var game = Prepare();
            game.Open(name);
            game.Step();
            game.AssertNoBeanWaits();
        }
    }

    private static TestGame Prepare()
    {
        var game = new TestGame();
        game.Engine.Scenes.AddFrom(typeof(ContentDatabases).Assembly);
        game.Engine.Templates.AddFrom(typeof(ContentDatabases).Assembly);
        return game;
    }
}

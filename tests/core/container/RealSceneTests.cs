using Drelan.Kesh.Content;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class RealSceneTests
{
    /// <summary>Beans that wait for each other in a ring are never started, and nothing but a warning says so.</summary>
    [Fact]
    public void Every_scene_of_the_game_starts_all_its_beans()
    {
        using var all = Prepare();
        foreach (var name in all.Engine.Scenes.Names)
        {
            using var game = Prepare();
            game.Open(name);
            game.Step();
            Assert.DoesNotContain(game.Log, entry => entry.Text.EndsWith("Injects loop found.", StringComparison.Ordinal));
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

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>Opens the real screens of a scene, with substitutes for the services behind them.</summary>
internal static class ScreensGame
{
    /// <summary>Opens the screens of the running game.</summary>
    public static TestGame Mission(Action? before = null) => Open(GameScreens.AddTo, before, []);

    /// <summary>Opens the screens of the menu.</summary>
    public static TestGame Menu(Dictionary<string, object?> preferences, Action? before = null) =>
        Open(MenuScreens.AddTo, before, preferences);

    private static TestGame Open(Func<SceneBuilder, SceneBuilder> screens, Action? before, Dictionary<string, object?> preferences)
    {
        var game = new TestGame(prepare: engine =>
        {
            GameContent.AddTo(engine);
            before?.Invoke();
        });
        game.Open(scene => screens(scene
            .Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true))
            .Beans(new ObjectBuilder(new SceneObject("Services"))
                .With<MemoryPreferences>(made => made.Values = preferences)
                .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
                .With<InputManager>()
                .With<PoolManager>())));
        return game;
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>The screens of the running game, with substitutes for everything behind them.</summary>
internal static class ScreensGame
{
    public static TestGame Open(Action? before = null)
    {
        var game = new TestGame(prepare: engine =>
        {
            GameContent.AddTo(engine);
            before?.Invoke();
        });
        game.Open(scene => GameScreens.AddTo(scene.Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true))));
        return game;
    }
}

using Drelan.Kesh.Mission.UI;

namespace Drelan.Kesh.Tests.Screens;

public sealed class HudTests
{
    [Fact]
    public void The_game_begins_with_its_own_screen()
    {
        using var game = ScreensGame.Open();
        game.Step(3);
        Assert.True(game.Bean<ICommonGameView>().IsActive());
        Assert.True(game.In(() => game.Bean<ICommonGameView>().GetSceneObject()!.Active));
    }
}

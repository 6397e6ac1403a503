using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Somebody is met, spoken to and brought home, by a player who only has a mouse and keys.</summary>
public sealed class NeighbourTests
{
    [Fact]
    public void Whoever_stands_beside_somebody_can_talk_and_go_again()
    {
        using var player = new Stranger();
        player.PlayAlone();
        var game = player.Game;
        // One comes from the start, behind her back.
        var camp = StoryPlaces.Camps[SpecialistNPCType.Cook];
        var beside = camp * (1 - 1.5f / camp.Length());
        game.In(() => game.Bean<IPlayerManager>().TeleportPlayer(new(beside.X, 0, beside.Y)));
        game.Until(() => player.Words().Contains("Speak with the cook"), what: "Marfa offers to talk");

        player.Tap(Key.E);
        Assert.Contains("Marfa", player.Words());
        Assert.False(game.Bean<ICommonGameView>().IsActive());
        player.Tap(Key.Space);
        player.Tap(Key.Space);
        player.Click("Are you safe here alone?");
        player.Tap(Key.Space);
        player.Tap(Key.Digit1);
        Assert.True(game.Bean<ICommonGameView>().IsActive());
        game.Until(() => player.Words().Contains("Speak with the cook"), what: "She talks on another time");

        player.Tap(Key.E);
        player.Tap(Key.Escape);
        Assert.True(game.Bean<ICommonGameView>().IsActive());
    }
}

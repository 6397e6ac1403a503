using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using NSubstitute;

namespace Drelan.Kesh.Tests.Player;

public sealed class DeathTests
{
    [Fact]
    public void A_player_dies_of_as_much_damage_as_he_has_health()
    {
        using var game = new PlayerGame().Land();
        game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = game.Player.PlayerHealth.GetHealth() }));
        game.Game.Step(5);
        Assert.True(game.Player.IsDead());
    }

    [Fact]
    public void A_dead_player_walks_as_a_spirit_and_resurrects_with_full_health()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        game.Game.Step(50);
        var effects = game.Game.Bean<IEffectsManager>();
        game.Game.In(() => effects.ApplyEffect(EffectType.Poison));
        game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = 1000 }));
        game.Game.Step(25);
        Assert.True(game.Player.IsDead());
        Assert.Empty(effects.GetActiveEffects());
        var fell = game.Position;
        game.Game.Step(100);
        Assert.True(Vector3.Distance(fell, game.Position) < 0.05f, "A dead player has moved.");
        game.Game.Until(game.Player.IsSpirit, 3, "The dead player becomes a spirit");
        game.Game.Step(100);
        Assert.True(Vector3.Distance(fell, game.Position) > 2, "The spirit does not walk.");
        game.Game.In(game.Manager.ResurrectLocalPlayer);
        game.Game.Step();
        Assert.Equal((false, false, 100f), (game.Player.IsDead(), game.Player.IsSpirit(), game.Player.PlayerHealth.GetHealth()));
        game.Game.Bean<IColdManager>().Received(1).ResetPlayerWarmness();
        Assert.True(Maths.Flat(game.Position).Length() < 0.5f);
    }

    /// <summary>A spirit who has left his tomb keeps what he has got since then. He may have paid for it.</summary>
    /// <param name="tombs">The tombs that he leaves when he returns for the first time.</param>
    [Theory]
    [InlineData(25, false, 1)]
    [InlineData(25, true, 1)]
    [InlineData(300, false, 0)]
    public void A_player_who_leaves_the_game_dead_returns_as_a_spirit_and_has_died_once(int steps, bool gaveUp, int tombs)
    {
        var saved = new MemoryPreferences();
        using (var game = new PlayerGame(preferences: saved).Land())
        {
            game.Game.In(gaveUp ? game.Manager.KillLocalPlayer : () => game.Player.ApplyDamage(new() { DamageAmount = 1000 }));
            game.Game.Step(steps);
        }
        for (var visits = 0; visits < 2; visits++)
        {
            using var game = new PlayerGame(preferences: saved).Land();
            Assert.Equal((false, true, 1), (game.Player.IsDead(), game.Player.IsSpirit(), game.Manager.GetDeathCount()));
            game.Game.Bean<IInventoryManager>().Received(visits == 0 ? tombs : 0).DropTomb();
        }
    }

    [Fact]
    public void A_player_who_leaves_while_asleep_wakes_up_where_he_lay_down()
    {
        var saved = new MemoryPreferences();
        Vector3 bed;
        using (var game = new PlayerGame(preferences: saved).Land())
        {
            bed = game.Position;
            game.Game.In(game.Player.GoToNav);
            game.Press(InputType.VerticalMove);
            game.Game.Step(200);
            Assert.True(Vector3.Distance(bed, game.Position) > 2, "The player does not walk in the spirit world.");
        }
        using (var game = new PlayerGame(preferences: saved).Land())
            Assert.Equal((false, true), (game.Player.IsDead() || game.Player.IsSpirit(), Vector3.Distance(bed, game.Position) < 0.5f));
    }

    [Fact]
    public void A_player_who_dies_in_a_jump_falls_to_the_ground()
    {
        using var game = new PlayerGame().Land();
        var ground = game.Position.Y;
        game.Press(InputType.Jump);
        game.Game.Until(() => game.Position.Y > ground + 0.8f, 1, "The player jumps");
        game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = 1000 }));
        game.Game.Step(100);
        Assert.Equal(ground, game.Position.Y, 0.05f);
    }
}

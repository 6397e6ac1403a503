using Drelan.Kesh.Mission.Effects;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Player;

public sealed class NeedTests
{
    [Theory]
    [InlineData(36.5f, 0, null)]
    [InlineData(35.2f, 0, EffectType.StaminaRegenDebuffMedium)]
    [InlineData(36.5f, 60, EffectType.StaminaRegenDebuffMedium)]
    public void Cold_and_weariness_have_one_effect_each_that_passes(float warmth, float fatigue, string? effect)
    {
        var saved = new MemoryPreferences();
        saved.SaveValue("WarmnessState", new WarmnessState { playerWarmLevel = warmth });
        saved.SaveValue("FatigueState", new FatigueState { playerFatigueLevel = fatigue });
        using var game = new PlayerGame(preferences: saved, beans: o => o.With<ColdManager>().With<SleepManager>());
        game.Game.Step(3);
        var effects = game.Game.Bean<IEffectsManager>();
        Assert.Equal(effect, effects.GetActiveEffects().SingleOrDefault(active => active.Contains("StaminaRegenDebuff")));
        game.Game.In(() =>
        {
            game.Game.Bean<IColdManager>().ResetPlayerWarmness();
            game.Game.Bean<ISleepManager>().ResetFatigue();
        });
        game.Game.Step(3);
        Assert.DoesNotContain(effects.GetActiveEffects(), active => active.Contains("StaminaRegenDebuff"));
    }

    [Fact]
    public void A_chill_that_passes_leaves_the_weary_as_slow_to_recover()
    {
        var saved = new MemoryPreferences();
        saved.SaveValue("WarmnessState", new WarmnessState { playerWarmLevel = 35.2f });
        saved.SaveValue("FatigueState", new FatigueState { playerFatigueLevel = 60 });
        using var game = new PlayerGame(preferences: saved, beans: o => o.With<ColdManager>().With<SleepManager>());
        game.Game.Step(3);
        game.Game.In(() => game.Game.Bean<IColdManager>().ResetPlayerWarmness());
        game.Game.Step(3);
        Assert.True(game.Game.Bean<IEffectsManager>().IsEffectActive(EffectType.StaminaRegenDebuffMedium));
    }
}

using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Buildings;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Player;

public sealed class NeedTests
{
    [Theory]
    [InlineData(36.5f, 0, null)]
    [InlineData(35.2f, 0, EffectType.StaminaRegenDebuffMedium)]
    [InlineData(36.5f, 60, EffectType.StaminaRegenDebuffMedium)]
    [InlineData(34.9f, 30, EffectType.StaminaRegenDebuffStrong)]
    [InlineData(35.8f, 60, EffectType.StaminaRegenDebuffMedium)]
    public void Cold_and_fatigue_share_one_effect_that_ends_with_them(float warmth, float fatigue, string? effect)
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(ColdManager.PlayerWarmnessStatePreferenceKey, new WarmnessState { playerWarmLevel = warmth });
        saved.SaveValue(SleepManager.PlayerFatigueStatePreferenceKey, new FatigueState { playerFatigueLevel = fatigue });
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

    [Theory]
    [InlineData(30, EffectType.StaminaRegenDebuff)]
    [InlineData(60, EffectType.StaminaRegenDebuffMedium)]
    public void A_tired_player_still_recovers_slowly_after_warming_up(float fatigue, string effect)
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(ColdManager.PlayerWarmnessStatePreferenceKey, new WarmnessState { playerWarmLevel = 35.2f });
        saved.SaveValue(SleepManager.PlayerFatigueStatePreferenceKey, new FatigueState { playerFatigueLevel = fatigue });
        using var game = new PlayerGame(preferences: saved, beans: o => o.With<ColdManager>().With<SleepManager>());
        game.Game.Step(3);
        game.Game.In(() => game.Game.Bean<IColdManager>().ResetPlayerWarmness());
        game.Game.Step(3);
        Assert.True(game.Game.Bean<IEffectsManager>().IsEffectActive(effect));
    }

    [Fact]
    public void A_player_cools_down_at_night_and_not_by_day()
    {
        using var game = new PlayerGame(beans: o => o.With<ColdManager>()).Land();
        var (cold, effects) = (game.Game.Bean<IColdManager>(), game.Game.Bean<IEffectsManager>());
        foreach (var (hour, isCold) in new[] { (23, true), (12, false) })
        {
            Renderer.Of(game.Game.Engine).Day.Hour = hour;
            game.Game.Until(() => effects.IsEffectActive(EffectType.Coldness) == isCold, 8, $"The player feels the air at {hour}");
            var warmth = cold.GetPlayerWarmness();
            game.Game.Step(50);
            Assert.Equal((hour, isCold), (hour, cold.GetPlayerWarmness() < warmth));
        }
    }

    [Fact]
    public void A_player_who_died_in_a_cold_night_comes_back_to_life_warm_by_day()
    {
        using var game = new PlayerGame(beans: o => o.With<ColdManager>()).Land();
        var (day, effects) = (Renderer.Of(game.Game.Engine).Day, game.Game.Bean<IEffectsManager>());
        day.Hour = 23;
        game.Game.Until(() => effects.IsEffectActive(EffectType.Coldness), 8, "The player feels the air of the night");
        game.Game.In(game.Manager.KillLocalPlayer);
        game.Game.Until(game.Player.IsSpirit, 8, "The dead player becomes a spirit");
        day.Hour = 12;
        game.Game.In(game.Manager.ResurrectLocalPlayer);
        game.Game.Step(5);
        Assert.False(effects.IsEffectActive(EffectType.Coldness));
    }

    [Fact]
    public void Clothes_are_never_exactly_as_warm_as_the_air_is_cold() =>
        Assert.DoesNotContain(Biomes.All.SelectMany(biome => new[] { biome.DayColdnessLevel, biome.NightColdnessLevel }),
            coldness => coldness >= 1 && coldness % 0.5f == 0);

    [Fact]
    public void A_player_who_comes_back_at_night_is_as_cold_as_before()
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(ColdManager.PlayerWarmnessStatePreferenceKey, new WarmnessState { playerWarmLevel = 35.2f });
        using var game = new PlayerGame(preferences: saved, beans: o => o.With<ColdManager>(), runsFor: 14 * 120).Land();
        Assert.True(game.Game.Bean<IEffectsManager>().IsEffectActive(EffectType.Coldness));
        Assert.InRange(game.Game.Bean<IColdManager>().GetPlayerWarmness(), 35, 35.2f);
    }

    [Fact]
    public void A_tired_player_is_rested_only_after_a_whole_sleep()
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(SleepManager.PlayerFatigueStatePreferenceKey, new FatigueState { playerFatigueLevel = 19.9f });
        using var game = new PlayerGame(preferences: saved, beans: o => o.With<SleepManager>()).Land();
        var (sleep, effects, bed) = (game.Game.Bean<ISleepManager>(), game.Game.Bean<IEffectsManager>(), Substitute.For<IBed>());
        bed.SleepPivot.Returns((game.Position, Quaternion.Identity));
        bed.CurrComfortLevel.Returns(7);
        game.Game.Until(() => effects.IsEffectActive(EffectType.StaminaRegenDebuff), 8, "The player gets tired");
        game.Game.In(() => sleep.StartSleeping(bed, goToNav: false));
        game.Game.Step(90, 0.1);
        game.Game.In(() => sleep.EndSleeping(freeBed: true));
        game.Game.Step();
        Assert.Equal([EffectType.StaminaRegenDebuff], effects.GetActiveEffects());
        game.Game.In(() => sleep.StartSleeping(bed, goToNav: false));
        game.Game.Until(() => !sleep.IsLocalPlayerSleeping(), 11, "The player wakes up");
        game.Game.Step();
        Assert.Equal(["Effects/Mixed/Rested7"], effects.GetActiveEffects());
    }

    [Fact]
    public void A_player_who_dies_in_his_sleep_becomes_a_spirit()
    {
        using var game = new PlayerGame(beans: o => o.With<SleepManager>()).Land();
        var bed = Substitute.For<IBed>();
        bed.SleepPivot.Returns((game.Position, Quaternion.Identity));
        var sleep = game.Game.Bean<ISleepManager>();
        game.Game.In(() => sleep.StartSleeping(bed, goToNav: false));
        game.Game.Step(5);
        game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = 1000 }));
        game.Game.Until(game.Player.IsSpirit, 8, "The dead player becomes a spirit");
        Assert.False(sleep.IsLocalPlayerSleeping());
        var fell = game.Position;
        game.Press(InputType.VerticalMove);
        game.Game.Step(100);
        Assert.True(Vector3.Distance(fell, game.Position) > 2, "The spirit does not walk.");
    }

    [Fact]
    public void Health_lost_to_poison_does_not_return_while_it_lasts()
    {
        using var game = new PlayerGame().Land();
        var effects = game.Game.Bean<IEffectsManager>();
        game.Game.In(() => effects.ApplyEffect(EffectType.BagaPoison));
        game.Game.Until(() => !effects.IsEffectActive(EffectType.BagaPoison), 13, "The poison wears off");
        Assert.InRange(game.Player.PlayerHealth.GetHealth(), 94, 95);
    }

    [Fact]
    public void Health_and_stamina_added_by_a_meal_end_with_its_effect()
    {
        using var game = new PlayerGame().Land();
        var stats = game.Game.Bean<IPlayerStatsManager>();
        game.Game.In(() => stats.AddStatModifier("Health/MaxHealth10"));
        game.Game.In(() => stats.AddStatModifier("Stamina/MaxStamina10"));
        game.Game.In(() => game.Game.Bean<IEffectsManager>().ApplyEffect(EffectType.Warmness));
        game.Game.Until(() => Vigour() is { Health: > 120, Stamina: > 120 }, 120, "Health and stamina have grown");
        // The limits must also hold for a wounded player, who does not regenerate for a while.
        game.Game.In(() => game.Player.ApplyDamage(new() { DamageAmount = 1 }));
        game.Game.In(() => stats.RemoveStatModifier("Health/MaxHealth10"));
        game.Game.In(() => stats.RemoveStatModifier("Stamina/MaxStamina10"));
        game.Game.In(() => game.Game.Bean<IEffectsManager>().RemoveEffect(EffectType.Warmness));
        game.Game.Step(5);
        Assert.Equal((100, 100), Vigour());

        (float Health, float Stamina) Vigour() => (game.Player.PlayerHealth.GetHealth(), game.Player.PlayerStamina.GetStamina());
    }

    [Fact]
    public void A_second_helping_of_a_meal_takes_no_health()
    {
        using var game = new PlayerGame(beans: o => o.With<FoodManager>()).Land();
        Eat();
        game.Game.Until(() => game.Player.PlayerHealth.GetHealth() == 115, 120, "The health has grown");
        Eat();
        Assert.Equal(115, game.Player.PlayerHealth.GetHealth());

        void Eat() => game.Game.In(() =>
            game.Game.Bean<IFoodManager>().ApplyFoodEffect(EffectType.FriedChampignons, ConsumableType.FriedChampignons));
    }

    [Fact]
    public void Modifiers_of_clothes_apply_while_they_are_worn()
    {
        using var game = new PlayerGame().Land();
        var stats = game.Game.Bean<IPlayerStatsManager>();
        game.Game.In(() => stats.AddStatModifier("Health/MaxHealth10"));
        game.Game.Until(() => game.Player.PlayerHealth.GetHealth() > 100, 5, "The health has grown");
        game.Game.In(() => stats.RemoveStatModifier("Health/MaxHealth10"));
        game.Game.Until(() => game.Player.PlayerHealth.GetHealth() == 100, 5, "The health is as before");
    }

    [Fact]
    public void A_removed_fire_gives_no_warmth()
    {
        SceneObject fire = null!;
        using var game = new PlayerGame(scene => scene.Object("Fire", o =>
        {
            fire = o.Built;
            o.At(0, 1, 0).With<SphereCollider>(reach => (reach.Radius, reach.IsTrigger) = (4, true)).With<BonfireTrigger>();
        })).Land();
        var effects = game.Game.Bean<IEffectsManager>();
        game.Game.Until(() => effects.IsEffectActive(EffectType.Warmness), 3, "The fire warms the player");
        game.Game.In(() => fire.Destroy());
        game.Game.Step(5);
        Assert.False(effects.IsEffectActive(EffectType.Warmness));
    }
}

using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Player;

public sealed class StatTests
{
    [Fact]
    public void Modifiers_add_up_in_any_order_and_can_be_taken_back()
    {
        using var game = TestGame.WithBeans(o => o
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<PlayerStatsManager>());
        var stats = game.Bean<IPlayerStatsManager>();
        Assert.Equal(100, stats.GetStatValue(PlayerStatType.MaxHealth));
        stats.AddStatModifier(PlayerStatModifierName.MaxHealth00);
        stats.AddStatModifier(PlayerStatModifierName.MaxHealth00);
        stats.RemoveStatModifier(PlayerStatModifierName.MaxHealth00);
        Assert.Equal(105, stats.GetStatValue(PlayerStatType.MaxHealth));
        stats.RemoveStatModifier(PlayerStatModifierName.MaxHealth00);
        stats.RemoveStatModifier(PlayerStatModifierName.MaxHealth00);
        Assert.Equal(100, stats.GetStatValue(PlayerStatType.MaxHealth));
        for (var i = 0; i < 1000; i++)
        {
            stats.AddStatModifier("Attacks/AttackSpeed10");
            stats.AddStatModifier("Attacks/AttackSpeedDebuffWeak");
            stats.RemoveStatModifier("Attacks/AttackSpeed10");
            stats.RemoveStatModifier("Attacks/AttackSpeedDebuffWeak");
        }
        Assert.Equal(1, stats.GetStatValue(PlayerStatType.AttackSpeed));
    }

    [Fact]
    public void Effects_apply_refresh_replace_others_and_are_saved_with_their_time()
    {
        using var game = Effects(new EffectGroupLimit(EffectGroup.Food, 2), new EffectGroupLimit(EffectGroup.Other, 50));
        var (effects, stats) = (game.Bean<IEffectsManager>(), game.Bean<IPlayerStatsManager>());
        var told = new List<string>();
        game.In(() => effects.AddListener<OnEffectEvent>(
            parameters => told.Add($"{parameters.Effect[(parameters.Effect.LastIndexOf('/') + 1)..]} {parameters.Action}"),
            Common.EventController.EventContextType.Scene));
        game.In(() =>
        {
            effects.ApplyEffect(EffectType.Apple);
            effects.ApplyEffect(EffectType.Fish);
            effects.ApplyEffect(EffectType.Honey);
            Assert.False(effects.ApplyEffect(""));
            Assert.True(effects.ApplyEffect(EffectType.Warmness));
            Assert.False(effects.ApplyEffect(EffectType.Warmness));
        });
        Assert.Equal(["Apple Applied", "Fish Applied", "Apple Cancelled", "Honey Applied", "Warmness Applied"], told);
        Assert.Equal(3.25f, stats.GetStatValue(PlayerStatType.ColdnessResist) - 0.25f);
        game.Step(50, 0.1);
        Assert.Equal(8 * 60 - 5, effects.GetCurrentEffectLength(EffectType.Honey), 0.2f);
        game.In(() => effects.RemoveEffect(EffectType.Warmness));
        Assert.Equal(1, stats.GetStatValue(PlayerStatType.ColdnessResist));
        Assert.True(stats.GetStatValue(PlayerStatType.MaxStamina) > 100);
        game.In(effects.OnPlayerDeath);
        Assert.Equal(100, stats.GetStatValue(PlayerStatType.MaxStamina));
        Assert.Empty(effects.GetActiveEffects());
    }

    [Fact]
    public void A_new_meal_replaces_the_oldest_even_after_a_restart()
    {
        var saved = new MemoryPreferences();
        Eat(saved, "Apple", "Fish", "Honey", "Honeysuckle");
        Assert.Equal(["Honey", "Honeysuckle", "Strawberry"], Eat(saved, "Strawberry"));
    }

    [Fact]
    public void A_bandage_costs_no_meal_even_after_a_restart()
    {
        string[] all = ["Apple", "Bandage", "Fish", "Honey"];
        Assert.Equal(all, Eat(new(), "Apple", "Bandage", "Fish", "Honey"));
        var saved = new MemoryPreferences();
        Eat(saved, "Bandage", "Apple");
        Assert.Equal(all, Eat(saved, "Fish", "Honey"));
    }

    [Fact]
    public void Poison_does_damage_only_while_its_effect_lasts()
    {
        using var game = Effects(new EffectGroupLimit(EffectGroup.Other, 50));
        var effects = game.Bean<IEffectsManager>();
        var ticks = 0;
        game.In(() =>
        {
            effects.AddListener<OnEffectEvent>(
                parameters => ticks += parameters.Action == EffectAction.Ticked ? 1 : 0, Common.EventController.EventContextType.Scene);
            effects.ApplyEffect(EffectType.BagaPoison);
        });
        game.Step(400, 0.1);
        Assert.InRange(ticks, 5, 6);
    }

    /// <summary>The content computes many of their names from the strength of a food, so a stronger food may need new ones.</summary>
    [Fact]
    public void Every_effect_uses_modifiers_that_exist() => Faults.None(PlayerEffects.All
        .SelectMany(effect => effect.StatModifiers)
        .Select(used => used.StatModifier)
        .Except(StatModifiers.All.Select(modifier => modifier.GetName())));

    /// <summary>Lets a player consume things in a new game, and returns those that have an effect on him at the end.</summary>
    private static IEnumerable<string> Eat(MemoryPreferences saved, params string[] things)
    {
        using var game = TestGame.WithBeans(o => o
            .With<MemoryPreferences>(made => made.Values = saved.Values)
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<PlayerStatsManager>()
            .With<EffectsManager>(effects => effects.EffectGroupsLimits = PlayerEffects.Limits)
            .With<FoodManager>());
        foreach (var (effect, item) in things.Select(thing => ($"Effects/Items/Consumables/{thing}", $"Items/Consumables/{thing}")))
            game.In(() => item == ConsumableType.Bandage
                ? game.Bean<IEffectsManager>().ApplyEffect(effect, 0, item) : game.Bean<IFoodManager>().ApplyFoodEffect(effect, item));
        return game.Bean<IEffectsManager>().GetActiveFoodEffects().Select(effect => effect[(effect.LastIndexOf('/') + 1)..]).Order();
    }

    private static TestGame Effects(params EffectGroupLimit[] limits) => TestGame.WithBeans(o => o
        .With<MemoryPreferences>()
        .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
        .With<PlayerStatsManager>()
        .With<EffectsManager>(effects => effects.EffectGroupsLimits = limits));
}

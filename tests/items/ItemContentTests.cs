using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Items;

public sealed class ItemContentTests
{
    private static readonly ItemInfoBase[] items =
        [.. Resources.All, .. Consumables.All, .. Clothes.All, .. Weapons.All, .. Weapons.Tools];

    private static readonly CraftScheme[] recipes = [.. Recipes.All, .. Dishes.All];

    [Fact]
    public void Every_item_has_an_icon_a_model_and_texts()
    {
        using var game = new TestGame();
        game.Engine.Templates.AddFrom(typeof(Things).Assembly);
        var texts = Texts.All.Where(pair => pair.Key is LanguageType.En or LanguageType.Ru).Select(pair => pair.Value.Split('\n'))
            .ToArray();
        Assert.All(items, item =>
        {
            Assert.True(Icons.Knows(item.Icon), $"There is no icon {item.Icon}.");
            Assert.True(game.Engine.Templates.TryFind(item.LootPrefab, out _), $"There is no template {item.LootPrefab}.");
            foreach (var key in new[] { item.GetTitle(), item.GetDescription() })
                Assert.True(
                    texts.All(lines => Array.Exists(lines, line => line.StartsWith($"{key};", StringComparison.Ordinal))),
                    $"{key} has no text in English or Russian.");
        });
    }

    [Theory]
    [InlineData(LanguageType.En, ConsumableType.BerryCompote, "+0.5/s 12m")]
    [InlineData(LanguageType.En, ConsumableType.FriedFish, "+0.25/s 9m")]
    [InlineData(LanguageType.Ru, ConsumableType.BerryCompote, "+0,5/с 12 мин")]
    [InlineData(LanguageType.En, WeaponType.BranchShield, "+35% 106° +15")]
    [InlineData(LanguageType.En, WeaponType.FlintArrows, "+2-3")]
    [InlineData(LanguageType.En, ConsumableType.Amanita, "+1% 2m")]
    public void Effects_of_items_are_described_in_the_units_of_the_language(LanguageType language, string item, string values)
    {
        using var game = TestGame.WithBeans(beans => beans.With<MemoryPreferences>().With<TimeManager>()
            .With<LocalizationManager>(texts => texts.Files = Texts.All)
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<PlayerStatsManager>(stats => stats.StatUIInfoList = PlayerStats.Rows));
        game.In(() =>
        {
            game.Bean<ILocalizationManager>().ChangeLanguage(language);
            var rows = SceneContext.Instance.InjectDependenciesTo(new ItemStats()).RowsOf(Things.Get(item));
            Assert.EndsWith(values, string.Join(' ', rows.Select(row => row.Value)));
            Assert.All(rows, row => Assert.True(Icons.Knows(row.Icon), $"'{row.Name}' has no icon."));
        });
    }

    [Fact]
    public void Only_food_makes_players_well_fed() => Assert.All(
        Consumables.All.Where(item => item.Category != ConsumableCategory.Food).SelectMany(item => item.GetEffects()),
        effect => Assert.NotEqual("EFFECT_FOOD", Foods.Effects.Single(info => info.EffectType == effect).TranslateKey));

    /// <summary>Otherwise players would skip steps, or buy back what they have made.</summary>
    [Fact]
    public void Crafted_items_are_worth_more_than_their_parts() => Assert.All(recipes, recipe =>
    {
        var parts = recipe.CraftComponents.Sum(part => part.Item.Cost * part.NeededAmount);
        Assert.True(recipe.CraftResult.Item.Cost * recipe.CraftResult.OutAmount >= parts * 0.9f,
            $"{recipe.CraftName} is worth less than its parts, which cost {parts}.");
    });

    /// <summary>A new player has no tools and no teacher, but can make an axe, a knife and a warm meal.</summary>
    [Fact]
    public void A_new_player_can_make_the_first_tools_without_help()
    {
        string[] lyingAbout = [LootType.Grass, LootType.Branch, LootType.PebbleSmall, LootType.Champignon];
        var had = Reach(LootTables.All.Where(loot => lyingAbout.Contains(loot.LootType)),
            recipes.Where(recipe => Recipes.KnownFromTheStart.Contains(recipe.CraftName)));
        Assert.Subset(had, new HashSet<string>([WeaponType.StoneAxe, WeaponType.StoneKnife, ConsumableType.FriedChampignons]));
    }

    /// <summary>A player who has learned everything can make everything.</summary>
    [Fact]
    public void Every_item_can_be_obtained()
    {
        var had = Reach(LootTables.All, recipes);
        Assert.All(recipes, recipe => Assert.Contains(recipe.CraftResult.Item.GetName(), had));
    }

    /// <summary>A pet takes any food of its types that the player carries, and nobody asks him which.</summary>
    [Fact]
    public void Pets_leave_the_meat_platter_for_Vizuv_to_the_player()
    {
        var eaten = Pets.All.SelectMany(pet => pet.FoodTypes).ToHashSet();
        Assert.Contains(Consumables.All, food => eaten.Contains(food.FoodType));
        Assert.DoesNotContain(Consumables.All, food =>
            eaten.Contains(food.FoodType) && Wildlife.Summoning.Any(gift => gift.Item == food.GetName()));
    }

    /// <summary>Returns all items that can be made from this loot with these recipes.</summary>
    private static HashSet<string> Reach(IEnumerable<LootInfo> loot, IEnumerable<CraftScheme> known)
    {
        var had = loot.SelectMany(table => table.Units).Select(unit => unit.DropItem).ToHashSet();
        while (known.Where(recipe => recipe.CraftComponents.All(part => had.Contains(part.Item.GetName())))
            .Select(recipe => recipe.CraftResult.Item.GetName()).Count(had.Add) > 0)
        {
        }
        return had;
    }
}

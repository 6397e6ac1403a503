using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Content;

/// <summary>The database tables with all authored records. Lists of all records of a kind have the order of these tables.</summary>
public static class ContentDatabases
{
    public static IEnumerable<Database> All =>
    [
        new SoundDatabase(SoundRecords.All),
        new PlayerStatsDatabase(Player.PlayerStats.All),
        new PlayerStatModifierDatabase(StatModifiers.All),
        new EffectsDatabase(PlayerEffects.All),
        new SocialAnimsDatabase(Emotes.All),
        new CustomizationsDatabase(PlayerLooks.All),
        new IAPProductsDatabase(ShopProducts.All),
        .. Bestiary.Databases,
        new PetsDatabase(Pets.All),
        new ColdTriggersDatabase(Needs.Cold),
        new FatigueTriggersDatabase(Needs.Fatigue),
        new ResourceItemsDatabase(Resources.All),
        new ConsumablesDatabase(Consumables.All),
        new EquipmentDatabase(Clothes.All),
        new WeaponsDatabase(Weapons.All),
        new ToolItemsDatabase(Weapons.Tools),
        new CraftDatabase([.. Recipes.All, .. Dishes.All]),
        new QuestDatabase(Quests.Quests.All),
        new MainQuestStatesDatabase(StoryStates.All),
        new LootDatabase(LootTables.All),
        new LootOptionsDatabase(ItemSettings.LootOptions),
        new LoadingPreviewDatabase(LoadingPreviews.All),
        new InteractOptionsDatabase(InteractOptions.All),
        new DialogsDatabase(Conversations.All),
        new NPCDatabase(Characters.All),
        new BiomesDatabase(Biomes.All),
        new RefreshableSourcesDatabase(Land.Sources.All),
        new NotRefreshableSourcesDatabase(Land.Sources.Stones),
        new TrashDatabase(Forage.All),
        new TrashObjectDatabase(Forage.Catch),
        new TerrainTreesDatabase(Forage.Grass),
        new BuildingsDatabase(Building.Buildings.All),
        new BoundaryPostLevelsDatabase(Building.Buildings.Levels),
    ];
}

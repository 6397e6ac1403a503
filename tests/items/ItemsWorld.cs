using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Items;

/// <summary>A world for tests with items: players with an inventory each, who stand at one place and share what lies there.</summary>
internal static class ItemsWorld
{
    public const string Wood = "Wood";
    public const string Arrow = "Arrow";
    public const string Apple = "Apple";
    public const string Hat = "Hat";
    public const string Cap = "Cap";
    public const string Amulet = "Amulet";
    public const string Sword = "Sword";
    public const string Spear = "Spear";
    public const string Shield = "Shield";
    public const string Maul = "Maul";
    public const string Axe = "Axe";

    public const string Dish = "Dish";
    public const string Charcoal = "Charcoal";
    public const string MakeHat = "Craft/Hat";
    public const string CookDish = "Craft/Dish";
    public const string Fire = "Buildings/Fire";
    public const string CookOven = "Buildings/CookOven";
    public const string Workbench = "Buildings/Workbench";
    public const string CookBox = "Buildings/CookBox";
    public const string Wall = "Buildings/Wall";

    public static readonly IReadOnlyList<ItemInfoBase> Items =
    [
        new ResourceItemInfo(Wood) { MaxStackSize = 20, Cost = 0.5f },
        new ResourceItemInfo(Arrow) { MaxStackSize = 5 },
        new ConsumableItemInfo(Apple) { MaxStackSize = 10, FoodType = "Food/Vegetable" },
        new EquipmentItemInfo(Hat, EquipmentItemSlot.Hat) { MaxStackSize = 2, StatsModifiers = ["Warm"] },
        new EquipmentItemInfo(Cap, EquipmentItemSlot.Hat),
        new EquipmentItemInfo("Items/Equipment/Boots/Shoes", EquipmentItemSlot.Boots),
        new EquipmentItemInfo("Items/Equipment/Body/Shirt", EquipmentItemSlot.Chest),
        new AccessoryInfo(Amulet),
        new WeaponInfo(Sword), new WeaponInfo(Spear), new ToolItemInfo(Axe),
        new WeaponInfo(Shield) { SlotType = WeaponSlot.LeftHand },
        new WeaponInfo(Maul) { IsTwoHanded = true },
        new ConsumableItemInfo(Dish) { MaxStackSize = 3, Title = "Dish" },
        new ResourceItemInfo(Charcoal) { MaxStackSize = 4, Title = "Charcoal" },
    ];

    public static readonly IReadOnlyList<CraftScheme> Recipes =
    [
        new(MakeHat, new(Item(Hat), 2)) { CraftComponents = [new(Item(Wood), 3), new(Item(Arrow), 1)] },
        new CulinaryRecipe(CookDish, new(Item(Dish), 1))
        {
            CraftComponents = [new(Item(Apple), 2)], WorkbenchCraftTime = 1, CombustionTime = 2, CombustedItem = Item(Charcoal),
        },
    ];

    public static readonly IReadOnlyList<BuildingInfo> Buildings =
    [
        new(Fire) { NeededComponents = [new(Item(Wood), 2), new(Item(Apple), 1)] },
        new(CookOven) { NeededComponents = [new(Item(Wood), 1)] },
        new(Wall) { NeededComponents = [new(Item(Wood), 3)], Category = BuildingsTab.General },
        new(BuildingType.Chest) { NeededComponents = [new(Item(Wood), 4)] },
    ];

    /// <summary>Opens this world in a game that is alone or in a room.</summary>
    /// <param name="disk">What the player's last game has left on his disk, or null if this is his first game.</param>
    public static TestGame OpenItems(
        this TestGame game, Action<ObjectBuilder>? more = null, Action<ObjectBuilder>? screens = null,
        Dictionary<string, string>? disk = null)
    {
        var player = Substitute.For<IPlayerManager>();
        player.GetCustomizations().Returns([]);
        player.GetLocalPlayerTransform().Returns(game.In(() => new SceneObject("Player").Transform));
        var stats = Substitute.For<IPlayerStatsManager>();
        stats.GetStatValue("InventoryStackMultiplier").Returns(1);
        stats.GetStatUIInfoList().Returns([]);
        var folk = Substitute.For<INPCManager>();
        folk.GetNPCsCountByName(SpecialistNPCType.Cook).Returns(1);
        folk.IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(true);
        game.In(() =>
        {
            if (!game.Engine.Rooms.Connected)
            {
                game.Engine.Rooms.OfflineMode = true;
                game.Engine.Rooms.Create("", new());
            }
            Mocks.Add<IPlayerManager>(player);
            Mocks.Add<IPlayerStatsManager>(stats);
            Mocks.Add<INPCManager>(folk);
        });
        if (!game.Engine.Templates.TryFind(Fire, out _))
        {
            game.Engine.Templates.Add(Fire, t => t.With<AnchoredBuilding>().With<CookingPlaceController>());
            game.Engine.Templates.Add(CookOven, t => t.With<AnchoredBuilding>().With<CookingPlaceController>(place =>
                place.IsCookOven = true));
            game.Engine.Templates.Add(Workbench, t => t.With<AnchoredBuilding>().With<WorkbenchController>());
            game.Engine.Templates.Add(Wall, t => t.With<AnchoredBuilding>());
            game.Engine.Templates.Add(CookBox, t => t.With<AnchoredBuilding>().Workshop(BuildingType.BoxCook));
        }
        game.Open(scene =>
        {
            var beans = new SceneObject("Beans");
            var build = new ObjectBuilder(beans)
                .With<LoadSceneManager>().With<MainThreadExecutor>().With<SerializationKeyBuilder>().With<JSONSerializer>()
                .With<CryptographyManager>().With<CloudPreferenceManager>().With<RoomPropertiesManager>()
                .With<PlayersIdManager>().With<PoolManager>()
                .With<DatabaseManager>(index => index.Databases =
                [
                    new TestItems(Items), new CraftDatabase(Recipes), new BuildingsDatabase(Buildings),
                    new PlayerStatsDatabase([new(PlayerStatType.ColdnessResist, 1)]),
                    new NPCDatabase([new(SpecialistNPCType.Cook, "", [])]),
                    new PlayerStatModifierDatabase([new("Warm", PlayerStatType.ColdnessResist, PlayerStatModifierType.Const, 1)]),
                ])
                .With<InventoryManager>().With<WorldInventoryManager>(ground => (ground.LootLiveSec, ground.PickupRange) = (1e9f, 1e9f))
                .With<CraftManager>().With<WorkbenchCraftManager>(benches => benches.WorkbenchBuildings = [Fire, CookOven, Workbench])
                .With<HandOverManager>()
                .With<BoxManager>(boxes => (boxes.TombLifetime, boxes.BoxTypeValues) = ((long)1e9, [new(BoxType.NPCBoxCook, CookBox)]))
                .With<NPCSkillManager>(skills => skills.NpcLevelsSettings = WorkshopExtensions.Levels)
                .With<BuildingManager>(buildings => buildings.DefaultBuildingsSchemes = [Fire, CookOven, Wall])
                .With<CurrenciesManager>(wallet => wallet.InitAmount = [new(CurrencyType.Gems, 50)]);
            if (disk is null)
                build.With<PreferenceManager>();
            else
                build.With<DiskPreferences>(saves => saves.Disk = disk);
            more?.Invoke(build);
            var canvas = InterfaceBuilding.Element("Canvas");
            screens?.Invoke(new ObjectBuilder(canvas).With<Canvas>());
            scene.Object(beans).Object(canvas).Object("Context", o => o.With<SceneContext>(made =>
                (made.IsTestContext, made.SingletonBeanPresetObjects) = (true, [beans, canvas])));
        });
        return game;
    }

    public static ItemInfoBase Item(string name) => Items.First(item => item.GetName() == name);

    private sealed class TestItems(IEnumerable<ItemInfoBase> items) : Database<ItemInfoBase>(items);
}

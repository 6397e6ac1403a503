using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Tour.Screens;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Belongings;

/// <summary>The real screens of belongings over a player who has some.</summary>
internal static class BelongingsStop
{
    private const string Scene = "Belongings";

    private static readonly (string Item, int Count)[] things =
    [
        (ResourceType.Log, 14), (ResourceType.Stick, 40), (ResourceType.Stone, 16), (ResourceType.Flint, 7), (ResourceType.Rope, 9),
            (ResourceType.Plank, 12),
        (ResourceType.HareSkin, 3), (ConsumableType.Fish, 4), (ConsumableType.Amanita, 6), (ConsumableType.Champignon, 11),
            (ConsumableType.FriedFish, 2),
        (WeaponType.FlintKnife, 1), (EquipmentNames.FoxskinVest, 1), (ResourceType.Amber, 2), (ConsumableType.Bandage, 3),
            (ResourceType.Grass, 30),
    ];

    public static IEnumerable<Stop> All =>
    [
        Stop.View("things", Figures.Lawn, new(0, 4.2f, -6.6f), new(0, 0, 0.2f), ThingsOnGround.Lay),
        Over("ui-bag-1280", Inventory), Over("ui-bag-1920", Inventory, 1920, 1080), Over("ui-bag-2560", Inventory, 2560, 1080),
        Over("ui-bag-hero", Hero), Over("ui-bag-split", Split), Over("ui-loot", Loot), Over("ui-box", Chest), Over("ui-box-1920", Chest, 1920, 1080), Over("ui-tomb", Tomb), Over("ui-craft", Craft),
            Over("ui-workbench", Workbench), Over("ui-fire", Fire),
    ];

    private static Stop Over(string name, Action<SceneContext> open, int width = 1280, int height = 720) =>
        new(name, Scene, Open(open, width, height), Frames: 8);

    [Scene(Scene)]
    public static void Build(SceneBuilder s)
    {
        Mocks.Factory = Quiet.For;
        var rooms = GameEngine.Current.Rooms;
        if (!rooms.InRoom)
        {
            rooms.OfflineMode = true;
            rooms.LocalPlayer.Nickname = "Yaromir";
            rooms.Create("", new());
        }
        var (beans, canvas) = (new SceneObject("Beans"), InterfaceBuilding.Element("Canvas"));
        new ObjectBuilder(beans)
            .With<LoadSceneManager>().With<MainThreadExecutor>().With<SerializationKeyBuilder>().With<JSONSerializer>()
            .With<CryptographyManager>().With<PreferenceManager>().With<CloudPreferenceManager>().With<RoomPropertiesManager>()
            .With<PlayersIdManager>().With<PoolManager>().With<InputManager>().With<TimeManager>()
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All)
            .With<LocalizationManager>(texts => texts.Files = Texts.All)
            .With<PlayerStatsManager>(stats => stats.StatUIInfoList = PlayerStats.Rows)
            .With<MannequinManager>().With<PanelManager>()
            .Belongings().Home().BelongingsControllers();
        new ObjectBuilder(canvas).With<Canvas>().Element("Evening", part => part.Picture(Mock.Evening)).BelongingsViews();
        s.Object(beans).Object(canvas).Object("Context", o => o.With<SceneContext>(context =>
            (context.IsTestContext, context.SingletonBeanPresetObjects) = (true, [beans, canvas])));
    }

    /// <summary>Opens one of the screens, in a window of that size.</summary>
    private static Action<GameEngine> Open(Action<SceneContext> open, int width, int height) => engine =>
    {
        Fonts.Install(engine);
        engine.Module<Screen>().Resize(width, height);
        var context = SceneContext.Instance;
        var inventory = context.GetBean<IInventoryManager>();
        if (inventory.GetEquippedTool() is null)
        {
            inventory.EquipItem(Things.Get(WeaponType.StoneAxe));
            inventory.EquipItem(Things.Get(WeaponType.BranchShield));
        }
        foreach (var (item, count) in things)
            if (inventory.GetItemInventoryCount(item) == 0)
                inventory.AddToInventory(item, count, default);
        open(context);
    };

    private static void Inventory(SceneContext context)
    {
        var inventory = context.GetBean<IInventoryUIController>();
        inventory.OpenCloseInventory();
        inventory.SelectItem(8);
        inventory.PointerUp();
    }

    private static void Hero(SceneContext context) => context.GetBean<IInventoryUIController>().OpenCloseInventory();

    private static void Craft(SceneContext context) => context.GetBean<ICraftUIController>().OpenCloseCraft(null);

    private static void Fire(SceneContext context) =>
        AtBench(context, BuildingType.Bonfire, CraftType.FriedFish, CraftType.FriedChampignons);

    private static void Workbench(SceneContext context) => AtBench(context, BuildingType.StrawWorkbench, CraftType.Plank, CraftType.Timber);

    private static void Loot(SceneContext context)
    {
        var ground = context.GetBean<IWorldInventoryManager>();
        foreach (var (item, count) in things[3..9])
            ground.Add(Things.Get(item), count, default, Quaternion.Identity);
        context.GetBean<ILootUIController>().Open(ground.GetNearLoots());
    }

    private static void Chest(SceneContext context)
    {
        var boxes = context.GetBean<IBoxManager>();
        boxes.NewBox(BuildingType.Chest, default, Quaternion.Identity, default);
        var chest = boxes.GetBox(boxes.NewBox(BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default))!;
        foreach (var (item, count) in things[..9])
            chest.AddItem(new() { itemId = item, stackSize = count }, null);
        boxes.Open(chest);
        var screen = context.GetBean<IBoxUIController>();
        screen.SelectItem(8);
        screen.PointerUp();
    }

    /// <summary>Too much for the bag.</summary>
    private static void Tomb(SceneContext context)
    {
        var inventory = context.GetBean<IInventoryManager>();
        inventory.DropTomb();
        foreach (var (item, _) in things)
            inventory.AddToInventory(item, inventory.GetMaxStackSize(Things.Get(item)), default);
        context.GetBean<IBoxManager>().BoxInteractClick();
    }

    private static void Split(SceneContext context)
    {
        Inventory(context);
        context.GetBean<StackSplitPopup>().Open(context.GetBean<IInventoryUIController>());
    }

    private static void AtBench(SceneContext context, string building, params string[] recipes)
    {
        var benches = context.GetBean<IWorkbenchCraftManager>();
        benches.NewWorkbench(building, default, Quaternion.Identity);
        var bench = benches.GetWorkbenchInstances().Last(bench => bench.buildingName == building);
        foreach (var recipe in recipes)
            benches.AddCraftToQueue(bench, recipe, 2);
        benches.UseWorkbench(bench);
    }
}

using System.Numerics;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using NSubstitute;

namespace Drelan.Kesh.Tests.Quests;

/// <summary>A player with the real quest services. Everything that they count and give is a substitute.</summary>
internal sealed class QuestPlayer
{
    public const string Wood = "Wood", Apple = "Apple", Recipe = "Craft/Hat", House = "Buildings/House", Hut = "Buildings/Hut";

    /// <summary>The recipes that each player knows. Like his quests, they outlive a restart.</summary>
    private static readonly ConditionalWeakTable<TestGame, HashSet<string>> recipes = [];

    private readonly List<Action<OnInventoryItemEventParameters>> bagListeners = [];
    private readonly List<Action<OnBuildEventParameters>> buildListeners = [];
    private readonly List<BuildingInstance> buildings = [];

    /// <param name="game">A game that is alone or in a room.</param>
    public QuestPlayer(TestGame game, params QuestInfo[] quests)
    {
        Game = game;
        SavedScene.Open(game, AddServices,
        [
            new Things([new(Wood), new(Apple)]), new CraftDatabase([new(Recipe, new(new ResourceItemInfo("Hat"), 1))]),
            new BuildingsDatabase([new(House), new(Hut)]), new QuestDatabase(quests),
        ],
        services => services.With<QuestManager>().With<QuestTrackManager>());
    }

    public TestGame Game { get; }

    public IQuestManager Quests => Game.Bean<IQuestManager>();

    public IQuestTrackManager Tracker => Game.Bean<IQuestTrackManager>();

    public IInventoryManager Bag { get; } = Substitute.For<IInventoryManager>();

    public ICraftManager Craft { get; } = Substitute.For<ICraftManager>();

    public ICurrenciesManager Purse { get; } = Substitute.For<ICurrenciesManager>();

    /// <summary>The workbenches of the world.</summary>
    public List<WorkbenchInstance> Benches { get; } = [];

    public string? Followed => Game.In(() => Tracker.GetTracked()?.questInfoId);

    public static QuestInfo Quest(string name, params TaskUnit[] tasks) => new($"Quest/Help/{name}") { Tasks = tasks };

    public static void ForgetRecipes(TestGame game) => recipes.Remove(game);

    /// <summary>Sets how many of an item the players of the room carry together.</summary>
    public void Carry(string item, int count) => Game.In(() =>
    {
        Bag.GetItemInventoriesCount(item).Returns(count);
        bagListeners.ForEach(told => told(new(null, 0, 0, InventoryAction.OtherPlayerInventoryUpdate)));
    });

    public void Build(string name, int level = 0) => Game.In(() =>
    {
        buildings.Add(new() { state = new() { guid = $"{buildings.Count}", buildingName = name, level = level } });
        buildListeners.ForEach(told => told(new("", name, default, BuildAction.Created)));
    });

    public (int Have, bool IsCompleted)? Progress(QuestInfo quest) => Game.In(() =>
        Quests.GetQuest(quest.Name) is { } found ? (found.progress.Values.Sum(task => task.have), found.completed) : ((int, bool)?)null);

    public void Claim(QuestInfo quest) => Game.In(() => Quests.ClaimReward(quest.Name));

    private void AddServices()
    {
        var (player, built, benches) =
            (Substitute.For<IPlayerManager>(), Substitute.For<IBuildingManager>(), Substitute.For<IWorkbenchCraftManager>());
        player.GetLocalPlayerPosition().Returns(new Vector3(1, 0, 1));
        built.GetBuildingByName(Arg.Any<string>()).Returns(call =>
            buildings.FindAll(building => building.state.buildingName == call.Arg<string>()));
        benches.GetWorkbenchInstances().Returns(Benches);
        benches.GetWorkbenchInstance(Arg.Any<string>()).Returns(call => Benches.Find(bench => bench.guid == call.Arg<string>()));
        Bag.When(bag => bag.AddListener<OnInventoryItemEvent>(Arg.Any<Action<OnInventoryItemEventParameters>>(), EventContextType.Scene))
            .Do(call => bagListeners.Add(call.Arg<Action<OnInventoryItemEventParameters>>()));
        built.When(manager => manager.AddListener<OnBuildEvent>(Arg.Any<Action<OnBuildEventParameters>>(), EventContextType.Scene))
            .Do(call => buildListeners.Add(call.Arg<Action<OnBuildEventParameters>>()));
        Craft.IsSchemeUnlocked(Arg.Any<string>()).Returns(call => recipes.GetOrCreateValue(Game).Contains(call.Arg<string>()));
        Craft.When(craft => craft.UnlockScheme(Arg.Any<string>())).Do(call => recipes.GetOrCreateValue(Game).Add(call.Arg<string>()));
        Craft.CraftedBySchemes(Arg.Any<string>()).Returns((IReadOnlySet<string>?)null);
        Mocks.Add<IPlayerManager>(player);
        Mocks.Add<IBuildingManager>(built);
        Mocks.Add<IInventoryManager>(Bag);
        Mocks.Add<ICraftManager>(Craft);
        Mocks.Add<ICurrenciesManager>(Purse);
        Mocks.Add<IWorkbenchCraftManager>(benches);
    }

    private sealed class Things(IEnumerable<ResourceItemInfo> items) : Database<ResourceItemInfo>(items);
}

/*
 * Turns events of the scene's managers into calls of one callback, which gets a quest type, the
 * event type and its data. PostInject first supplies the task and reward handlers with their
 * managers, then subscribes. The getters hand the handlers out; nothing here calls their checks.
 * Trash, sources, creatures and crafting go to daily quests, while inventories, buildings,
 * neighbours, boxes and workbenches go to Help quests. The listeners don't ask Concerns
 * themselves; it is there for whoever picks the quests.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Quest.Task.reward;
using Drelan.Kesh.Mission.Quest.Task.task;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;

namespace Drelan.Kesh.Mission.Quest.Task;

/// <summary>Listens to everything that quests can count, and has their progress updated.</summary>
/// <param name="checkTaskToComplete">
/// Called with the type of the quests that an event concerns, the type of the event, and its data.
/// </param>
public sealed class TaskUnitChecker(Action<QuestType, Type?, object?> checkTaskToComplete) : IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IMobManager mobManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly ITrashManager trashManager = null!;
    [Inject] private readonly INotRefreshableSourcesManager notRefreshableSourcesManager = null!;
    [Inject] private readonly IRefreshableSourcesManager refreshableSourcesManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;

    /// <summary>
    /// One instance of each handler serves all tasks of its kind. The progress comes in as an
    /// argument of Check, so the handlers keep no count of their own.
    /// </summary>
    private readonly UnitAction[] taskCheckers =
    [
        new BuildConstructTaskUnit(), new BuildUpgradeTaskUnit(), new HandCraftTaskUnit(), new DistanceUnit(), new InventoryItemUnit(),
        new MobUnit(), new NotRefreshableSourceUnit(), new NPCUnit(), new RefreshableSourceUnit(), new TrashUnit(),
        new WorkbenchCraftUnit(), new BoxTaskUnit(),
    ];

    private readonly UnitAction[] rewardAppliers =
        [new CraftSchemeRewardUnit(), new InventoryItemRewardUnit(), new GemRewardUnit(), new BuildSchemeRewardUnit()];

    public IReadOnlyList<UnitAction> GetTaskCheckers() => taskCheckers;

    public IReadOnlyList<UnitAction> GetRewardAppliers() => rewardAppliers;

    public void PostInject()
    {
        // Handlers need their managers before the first listener is added, as an event may lead to
        // a check at once. Until this loop has run, the managers in them are null.
        foreach (var action in taskCheckers.Concat(rewardAppliers))
            context.InjectDependenciesTo(action);
        inventoryManager.AddListener<OnInventoryItemEvent>(OnInventory, EventContextType.Scene);
        buildingManager.AddListener<OnBuildEvent>(told => Check<OnBuildEvent>(QuestType.Help, told), EventContextType.Scene);
        trashManager.AddListener<OnTrashEvent>(told => Check<OnTrashEvent>(QuestType.Daily, told), EventContextType.Scene);
        notRefreshableSourcesManager.AddListener<OnNotRefreshableSourcesEvent>(
            told => Check<OnNotRefreshableSourcesEvent>(QuestType.Daily, told), EventContextType.Scene);
        refreshableSourcesManager.AddListener<OnRefreshableSourcesEvent>(
            told => Check<OnRefreshableSourcesEvent>(QuestType.Daily, told), EventContextType.Scene);
        mobManager.AddListener<MobEvent>(told => Check<MobEvent>(QuestType.Daily, told), EventContextType.Scene);
        // Passes neither type nor data. Handlers that wait for a certain event type then decline,
        // those that count single events keep their progress, and NPCUnit reads the level from its
        // manager.
        npcManager.AddListener<NPCEvent>(_ => checkTaskToComplete(QuestType.Help, null, null), EventContextType.Scene);
        craftManager.AddListener<OnCraftEvent>(told => Check<OnCraftEvent>(QuestType.Daily, told), EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(told => Check<OnBoxEvent>(QuestType.Help, told), EventContextType.Scene);
        workbenchCraftManager.AddListener<OnWorkbenchEvent>(told => Check<OnWorkbenchEvent>(QuestType.Help, told), EventContextType.Scene);
    }

    /// <summary>
    /// Whether an event concerns a quest. Events of workbenches and boxes concern only quests that ask for their kind. In other quests,
    /// they would set all tasks to 0 until the next event.
    /// </summary>
    public bool Concerns(QuestInfo quest, object? data)
    {
        // Null means that the event isn't bound to a building, so it concerns any quest. A
        // workbench or box that can't be found gives a name that isn't null, so the tasks are
        // still compared. For example, an event of a box named A is passed over for a quest whose
        // only task names B.
        var building = data switch
        {
            OnWorkbenchEventParameters told => workbenchCraftManager.GetWorkbenchInstance(told.Guid)?.buildingName ?? "",
            OnBoxEventParameters told => told.Box?.buildingName ?? "",
            _ => null,
        };
        return building is null || quest.Tasks.Any(task => task.Name == building);
    }

    /// <summary>Counts only inventories that the room has reported, as tasks count the items of all players.</summary>
    private void OnInventory(OnInventoryItemEventParameters told)
    {
        if (told.Action == InventoryAction.OtherPlayerInventoryUpdate)
            Check<OnInventoryItemEvent>(QuestType.Help, told);
    }

    /// <summary>
    /// T is the event, not the class of its data: handlers compare the type with
    /// typeof(OnBuildEvent), for example, but test the data against a parameters class.
    /// </summary>
    private void Check<T>(QuestType type, object told) => checkTaskToComplete(type, typeof(T), told);
}

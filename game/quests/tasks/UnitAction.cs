using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;

namespace Drelan.Kesh.Mission.Quest.Task;

/// <summary>Knows one kind of task, or one kind of reward.</summary>
public abstract class UnitAction : ISubBean
{
    [Inject] protected readonly IDatabaseManager DatabaseManager = null!;
    [Inject] protected readonly IInventoryManager InventoryManager = null!;
    [Inject] protected readonly IBuildingManager BuildingManager = null!;
    [Inject] protected readonly ICraftManager CraftManager = null!;
    [Inject] protected readonly IPlayersIdManager PlayersIdManager = null!;
    [Inject] protected readonly INPCSkillManager NpcSkillManager = null!;
    [Inject] protected readonly IMobManager MobManager = null!;
    [Inject] protected readonly INPCManager NpcManager = null!;
    [Inject] protected readonly ITrashManager TrashManager = null!;
    [Inject] protected readonly INotRefreshableSourcesManager NotRefreshableSourcesManager = null!;
    [Inject] protected readonly IRefreshableSourcesManager RefreshableSourcesManager = null!;
    [Inject] protected readonly ICurrenciesManager CurrenciesManager = null!;
    [Inject] protected readonly IBoxManager BoxManager = null!;
    [Inject] protected readonly IWorkbenchCraftManager WorkbenchCraftManager = null!;

    /// <summary>It is one of its kind, and the event concerns it.</summary>
    /// <param name="eventType">None outside of events.</param>
    public abstract bool IsNeedAction(Unit unit, Type? eventType);

    /// <summary>How much of the task is done now.</summary>
    /// <param name="data">What the event tells, if there is one.</param>
    public virtual int Check(TaskUnit task, TaskProgress progress, object? data) => throw Lacks(nameof(Check));

    /// <param name="claim">The player takes the reward; otherwise the quest has just been done.</param>
    public virtual void Reward(RewardUnit reward, bool claim) { }

    public virtual Sprite GetIcon(string name) => throw Lacks(nameof(GetIcon));

    /// <summary>Tells what kind of recipe it is; none for things.</summary>
    public virtual Sprite? GetCategoryIcon(string name) => throw Lacks(nameof(GetCategoryIcon));

    public virtual Sprite? GetCategoryBg(string name) => throw Lacks(nameof(GetCategoryBg));

    /// <summary>Text key of its name.</summary>
    public virtual string GetTitle(RewardUnit reward) => throw Lacks(nameof(GetTitle));

    /// <summary>Something to know, not something to have.</summary>
    public virtual bool IsScheme() => throw Lacks(nameof(IsScheme));

    /// <summary>The content names one of these so.</summary>
    protected bool Is<T>(Unit unit) => DatabaseManager.IsInfoType(unit.GetName(), typeof(T));

    private NotImplementedException Lacks(string operation) => new($"{GetType().Name} has no {operation}.");
}

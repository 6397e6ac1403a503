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

/// <summary>Handles one kind of task or reward.</summary>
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

    /// <summary>Whether this class handles the task or reward, and the event concerns it.</summary>
    /// <param name="eventType">Type of the event; null outside of events.</param>
    public abstract bool IsNeedAction(Unit unit, Type? eventType);

    /// <summary>Returns the current progress of the task.</summary>
    /// <param name="data">Data of the event, or null.</param>
    public virtual int Check(TaskUnit task, TaskProgress progress, object? data) => throw NotSupported(nameof(Check));

    /// <param name="claim">True if the player claims the reward, false if the quest was just completed.</param>
    public virtual void Reward(RewardUnit reward, bool claim) { }

    public virtual Sprite GetIcon(string name) => throw NotSupported(nameof(GetIcon));

    /// <summary>Sign for the kind of recipe or plan; null for items.</summary>
    public virtual Sprite? GetCategoryIcon(string name) => throw NotSupported(nameof(GetCategoryIcon));

    public virtual Sprite? GetCategoryBg(string name) => throw NotSupported(nameof(GetCategoryBg));

    /// <summary>Text key of the reward's name.</summary>
    public virtual string GetTitle(RewardUnit reward) => throw NotSupported(nameof(GetTitle));

    /// <summary>Whether the reward is a recipe or plan, which players learn, not an item.</summary>
    public virtual bool IsScheme() => throw NotSupported(nameof(IsScheme));

    /// <summary>Whether the content has an entry of this type with the name of the task or reward.</summary>
    protected bool Is<T>(Unit unit) => DatabaseManager.IsInfoType(unit.GetName(), typeof(T));

    private NotImplementedException NotSupported(string operation) => new($"{GetType().Name} has no {operation}.");
}

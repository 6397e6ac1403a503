using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IRoomPropertiesManager), typeof(IDatabaseManager), typeof(IPlayersIdManager))]
public sealed class WorkbenchCraftManager : Component, IWorkbenchCraftManager, IRoomPropertiesSynchronizer<WorkbenchInstance>
{
    private const string WorkbenchQueueStatePreferenceKey = "WorkbenchQueueState";
    private const string WorkbenchCloudKey = "workbenches-cloud";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly ICraftUIController craftUIController = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private readonly List<string> built = [];
    private WorkbenchClock clock = null!;
    private RoomPropertiesMultySync<WorkbenchInstance>? workbenchSync;
    private WorkbenchRequests requests = null!;
    private EventController<OnWorkbenchEvent, OnWorkbenchEventParameters>? eventController;
    private AnalyticsCounter builtCounter = null!;

    /// <summary>Tags of the buildings that are workbenches or cooking places.</summary>
    [SelectiveString("BuildingTypes")]
    public IReadOnlyList<string> WorkbenchBuildings { get; set; } = [];

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        clock = context.InjectDependenciesTo(new WorkbenchClock());
        builtCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_BLD, [1, 5, 10, 20, 50]));
        RoomPropertiesMultySync<WorkbenchInstance>.Start(
            out workbenchSync, context, this, RoomPropPrefix.Workbench, WorkbenchQueueStatePreferenceKey, WorkbenchCloudKey);
        requests = new(workbenchSync);
        // The player may have left the game with the screen of a workbench open. A guest also asks for the present timers of all busy
        // workbenches in this way: the room only knows those of the last change.
        foreach (var workbench in GetWorkbenchInstances())
            if (workbench.interactingPlayers.Contains(playersIdManager.GetLocalPlayerId())
                || workbench.craftQueue.Count > 0 && !Engine.Rooms.IsMaster)
                AbandonWorkbench(workbench);
    }

    public void AddListener<TA>(Action<OnWorkbenchEventParameters> action, EventContextType eventContextType) where TA : OnWorkbenchEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnWorkbenchEventParameters> action, EventContextType eventContextType) where TR
        : OnWorkbenchEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public List<WorkbenchInstance> GetWorkbenchInstances() => [.. workbenchSync?.GetCache().Values ?? []];

    public WorkbenchInstance? GetWorkbenchInstance(string guid) => workbenchSync?.GetCache().GetValueOrDefault(guid);

    public bool IsWorkbench(string buildingType) => WorkbenchBuildings.Contains(buildingType);

    public void NewWorkbench(string buildingName, Vector3 position, Quaternion rotation, HandOver? price = null)
    {
        var place = Engine.Templates[buildingName].Model.GetBelow<CookingPlaceController>(inactiveToo: true);
        var built = new WorkbenchInstance
        {
            buildingName = buildingName,
            isCookingPlace = place is not null,
            isCookOven = place is { IsCookOven: true },
            position = position,
            rotation = rotation,
        };
        workbenchSync!.ConcurrentChange([], [built], null, price);
        if (databaseManager.FindInfo<IBuildingInfo>(buildingName) is { } info)
            builtCounter.Event(info.GetCode(), 1, EventProcessType.Sum);
    }

    public void RemoveWorkbench(string id, HandOver? parts = null)
    {
        if (GetWorkbenchInstance(id) is not { } removed)
            Engine.Log.Warning($"Workbench with id={id} already removed", this);
        else
            requests.Change(removed, next => next.buildingName = "", gone =>
            {
                LeaveOnGround(gone);
                if (gone is not null)
                    parts?.Receive?.Invoke();
            }, seen => new()
            {
                wanted = Worth([.. seen.craftQueue]).Concat(parts?.wanted ?? [])
                    .GroupBy(pair => pair.Key, pair => pair.Value).ToDictionary(counts => counts.Key, counts => counts.Sum()),
            });
    }

    public void MoveWorkbench(WorkbenchInstance workbench, Vector3 position) =>
        requests.Change(workbench, next => next.position = position);

    public void UseWorkbench(WorkbenchInstance workbench)
    {
        craftUIController.OpenCloseCraft(workbench);
        if (craftUIController.IsWorkbenchOpen())
            requests.Change(workbench, next => next.interactingPlayers =
            [
                .. next.interactingPlayers.Append(playersIdManager.GetLocalPlayerId())
                    .Distinct()
                    .TakeLast(WorkbenchInstance.MostPlayers),
            ]);
    }

    public void AbandonWorkbench(WorkbenchInstance workbench) => requests.Change(workbench, next =>
    {
        // If the request has to be repeated, the player may be back by then.
        if (!craftUIController.IsWorkbenchOpen() || craftUIController.GetWorkbenchGuid() != workbench.guid)
            next.interactingPlayers.Remove(playersIdManager.GetLocalPlayerId());
    });

    public void AddCraftToQueue(WorkbenchInstance workbench, string schemeName, int amount, Action<bool>? answer = null) =>
        Push(workbench, schemeName, amount, gems: 0, answer);

    public void RemoveCraftFromQueue(WorkbenchInstance workbench, int index, Action<bool>? answer = null) =>
        requests.ChangeItem(workbench, index, completed: false, next => next.RemoveAt(index, cancelled: true), item =>
        {
            if (item is not null)
                craftManager.ReturnCraftComponents(item.schemeName, item.amount);
            answer?.Invoke(item is not null);
        }, item => new() { wanted = Worth(item) });

    public void ChangeCraftAmount(WorkbenchInstance workbench, int index, int newAmount, Action<bool>? answer = null)
    {
        if (!workbench.ContainsIndex(index) || newAmount < 1)
        {
            answer?.Invoke(false);
            return;
        }
        var (scheme, more) = (workbench.craftQueue[index].schemeName, newAmount - workbench.craftQueue[index].amount);
        if (more > 0 && !TakeComponents(scheme, more))
        {
            answer?.Invoke(false);
            return;
        }
        requests.ChangeItem(workbench, index, completed: false,
            next => next.ChangeCraftAmount(index, newAmount, craftManager.GetWorkbenchCraftTime(scheme, more)), item =>
            {
                // If refused, returns the components that were taken. Otherwise returns those that are no longer needed.
                craftManager.ReturnCraftComponents(scheme, item is null ? more : -more);
                answer?.Invoke(item is not null);
            }, _ => more > 0 ? new() { given = Components(scheme, more) } : new() { wanted = Components(scheme, -more) });
    }

    public bool CanBeClaimed(WorkbenchInstance workbench, int index) =>
        workbench.IsSlotCompleted(index)
        && craftManager.CanClaimCraftResult(workbench.craftQueue[index].schemeName, workbench.craftQueue[index].amount);

    public void ClaimItem(WorkbenchInstance workbench, int index, Vector2 slotPos, Action<bool>? answer = null) =>
        requests.ChangeItem(workbench, index, completed: true, next => next.RemoveAt(index, cancelled: false), item =>
        {
            if (item?.IsCombusted() == true)
                craftManager.GetCombustedItemFor(item.schemeName, item.amount);
            else if (item is not null)
                craftManager.CraftItem(item.schemeName, item.amount, new(slotPos, 0), withdrawComponents: false);
            answer?.Invoke(item is not null);
        }, item => new() { wanted = Worth(item) });

    public int GetInstaCraftCost(string craftName, float craftTime) =>
        craftManager.GetInstaCraftCost(craftTime > 0 ? craftTime : craftManager.GetWorkbenchCraftTime(craftName, 1));

    public bool IsInstaCraftAvailable(string craftName, float craftTime) =>
        currenciesManager.GetCurrencyAmount(CurrencyType.Gems) >= GetInstaCraftCost(craftName, craftTime);

    public void CraftInstantly(WorkbenchInstance workbench, int index, string craftName, int amount, float craftTime,
        Action<bool>? answer = null)
    {
        var price = GetInstaCraftCost(craftName, craftTime);
        if (!currenciesManager.WithdrawCurrency(CurrencyType.Gems, price))
        {
            answer?.Invoke(false);
            return;
        }
        if (index < 0)
            Push(workbench, craftName, amount, price, Settle);
        else
            requests.ChangeItem(workbench, index, completed: false, next => next.CompleteItem(index, boosted: true),
                item => Settle(item is not null), _ => new() { givenGems = price });

        void Settle(bool accepted)
        {
            if (accepted)
                analyticsManager.SendEvent(AnalyticsEventType.BuySpeedUpCrafting);
            else
                currenciesManager.AddCurrencyAmount(CurrencyType.Gems, price);
            answer?.Invoke(accepted);
        }
    }

    public void SendWorkbenchEvent(OnWorkbenchEventParameters p) => eventController!.RaiseEvent<OnWorkbenchEvent>(p);

    public void PostConstruct(WorkbenchInstance t)
    {
        built.Add(t.guid);
        // Records may come from any client, with any name.
        if (IsWorkbench(t.buildingName) && Engine.Templates.TryFind(t.buildingName, out var template))
            t.gameObject = poolManager.GetFromPool(template, t.position, t.rotation);
        var controller = t.gameObject?.GetBelow<WorkbenchController>(inactiveToo: true);
        controller?.SetInstance(t);
        if (t.gameObject?.GetBelow<AnchoredBuilding>(inactiveToo: true) is { } piece)
            (piece.BuildingName, piece.Guid) = (t.buildingName, t.guid);
        SendWorkbenchEvent(new(t.guid, 0, WorkbenchAction.Created, controller));
    }

    public void UpdateExists(WorkbenchInstance oldT, WorkbenchInstance newT)
    {
        (newT.gameObject, oldT.gameObject) = (oldT.gameObject ?? newT.gameObject, null);
        newT.gameObject?.GetBelow<WorkbenchController>(inactiveToo: true)?.SetInstance(newT);
        if (oldT.position != newT.position)
            newT.gameObject?.Transform.Position = newT.position;
        foreach (var (slot, action) in WorkbenchChanges.Between(oldT, newT))
            SendWorkbenchEvent(new(newT.guid, slot, action));
        craftUIController.UpdateWorkbenchCraftView(newT);
    }

    public void PreDestroy(WorkbenchInstance t)
    {
        built.Remove(t.guid);
        poolManager.ReturnToPool(t.gameObject);
        t.gameObject = null;
        SendWorkbenchEvent(new(t.guid, 0, WorkbenchAction.Removed));
    }

    public bool CheckConcurrentRequest(WorkbenchInstance[]? ts) =>
        ts is not null && Array.TrueForAll(ts, seen => GetWorkbenchInstance(seen.guid)?.Holds(seen) == true);

    public void ExecuteConcurrentRequest(WorkbenchInstance[] ts)
    {
        foreach (var next in ts)
            if (GetWorkbenchInstance(next.guid) is { } held)
            {
                next.KeepTimeOf(held);
                if (next.FindBoostedSince(held) is >= 0 and var boosted)
                    clock.PutIntoCookBox(next, boosted);
            }
        workbenchSync!.DefaultExecuteRequest(ts);
    }

    protected override void OnUpdate()
    {
        for (var i = built.Count - 1; i >= 0; i--)
            if (GetWorkbenchInstance(built[i]) is { craftQueue.Count: > 0 } workbench
                && clock.Advance(workbench, Engine.Clock.UnscaledDelta, Engine.Rooms.IsMaster) is { } next)
                workbenchSync!.Update(next, false);
    }

    protected override void OnDestroyed() => workbenchSync?.Stop();

    private bool TakeComponents(string schemeName, int amount)
    {
        if (amount < 1 || !craftManager.IsResourcesEnoughForCraft(schemeName, amount))
            return false;
        craftManager.WithdrawCraftComponents(schemeName, amount);
        return true;
    }

    /// <param name="gems">What the player has paid to finish the batch at once; 0 if it takes its normal time.</param>
    private void Push(WorkbenchInstance workbench, string schemeName, int amount, int gems, Action<bool>? answer)
    {
        if (!TakeComponents(schemeName, amount))
        {
            answer?.Invoke(false);
            return;
        }
        requests.TryChange(workbench, next =>
        {
            if (next.craftQueue.Count >= WorkbenchInstance.MaxQueue)
                return false;
            next.Push(new()
            {
                schemeName = schemeName,
                amount = amount,
                craftTime = craftManager.GetWorkbenchCraftTime(schemeName, amount),
                isCulinaryRecipe = craftManager.IsCulinaryRecipe(schemeName),
                fullCombustionTime = craftManager.GetCombustionTime(schemeName),
            });
            if (gems > 0)
                next.CompleteItem(next.craftQueue.Count - 1, boosted: true);
            return true;
        }, seen =>
        {
            if (seen is null)
                craftManager.ReturnCraftComponents(schemeName, amount);
            answer?.Invoke(seen is not null);
        }, _ => new() { given = Components(schemeName, amount), givenGems = gems });
    }

    private Dictionary<string, int> Worth(params WorkbenchCraftItem[] batches) => WorkbenchChanges.Content(batches, craftManager);

    private Dictionary<string, int> Components(string schemeName, int amount) =>
        Worth(new WorkbenchCraftItem { schemeName = schemeName, amount = amount });

    /// <summary>Drops everything in the queue of a workbench that was taken down.</summary>
    private void LeaveOnGround(WorkbenchInstance? removed)
    {
        foreach (var item in removed?.craftQueue ?? [])
            if (craftManager.GetCraftSchemeByName(item.schemeName) is { } scheme)
                foreach (var (content, count) in WorkbenchChanges.Content(item, scheme))
                    worldInventoryManager.AddToTerrain(content, count, removed!.position, removed.rotation);
    }
}

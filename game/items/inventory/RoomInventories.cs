using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The inventories of all players of the room. Each client publishes its own.</summary>
/// <param name="told">
/// Called with every inventory that is added, changed or removed. Called with null when a player arrives, whose inventory counts from then
/// on, and when one leaves, who may come back with his inventory.
/// </param>
internal sealed class RoomInventories(Action<InventoryState?> told)
    : ISubBean, IPostInject, IInRoomTarget, IRoomPropertiesSynchronizer<InventoryState>
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private RoomPropertiesMultySync<InventoryState> sync = null!;

    public void PostInject()
    {
        RoomPropertiesMultySync<InventoryState>.Start(out sync, context, this, RoomPropPrefix.InventoryState, null, null);
        GameEngine.Current.Rooms.AddTarget(this);
        playersIdManager.PlayerRegistered += OnPlayerArrived;
    }

    public void Publish(InventoryState state) => sync.Update(state, false);

    /// <summary>How many of an item all present players have together, including worn items and weapons.</summary>
    public int Count(string itemType) => sync.GetCache().Values
        .Where(inventory => Guid.TryParse(inventory.playerId, out var id) && playersIdManager.GetPlayerInstance(id) is not null)
        .Sum(inventory => CountIn(inventory, itemType));

    public void Leave()
    {
        sync.Stop();
        GameEngine.Current.Rooms.RemoveTarget(this);
        playersIdManager.PlayerRegistered -= OnPlayerArrived;
    }

    public void OnPlayerLeft(RoomPlayer player) => told(null);

    public void PostConstruct(InventoryState t) => told(t);

    public void UpdateExists(InventoryState oldT, InventoryState newT) => told(newT);

    public void PreDestroy(InventoryState t) => told(t);

    public bool CheckConcurrentRequest(InventoryState[]? ts) => true;

    public void ExecuteConcurrentRequest(InventoryState[] ts) => sync.DefaultExecuteRequest(ts);

    private void OnPlayerArrived() => told(null);

    /// <summary>A held weapon is also in a tab: equipment counts only if no tab has the item.</summary>
    private static int CountIn(InventoryState inventory, string itemType)
    {
        var atHand = inventory.savedWeapons?.Count(weapon => weapon == itemType) ?? 0;
        return atHand + (inventory.items?.Values.Where(stack => stack?.itemId == itemType).Sum(stack => stack.stackSize) ?? 0)
            + (atHand == 0 ? inventory.equippedItems?.Values.Count(worn => worn == itemType) ?? 0 : 0);
    }
}

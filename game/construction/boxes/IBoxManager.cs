using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Box;

/// <summary>
/// The chests of the world, the boxes of the neighbours, and the tombs that hold what a dead player had. The host decides on every
/// change of what they hold.
/// </summary>
public interface IBoxManager : IBean, IEventController<OnBoxEvent, OnBoxEventParameters>
{
    /// <summary>The building is a box.</summary>
    bool IsBoxBuilding(string name);

    /// <summary>Milliseconds until a tomb is hidden.</summary>
    long TombLiveTimeMilliSec();

    bool IsPlayerChest(string name);

    /// <summary>A box was built.</summary>
    /// <param name="ownerId">Empty for the local player.</param>
    /// <param name="price">What the player has paid for it.</param>
    void NewBox(string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null);

    /// <summary>A chest is as large as the best one that was taken down before. Returns its id.</summary>
    string NewBox(BoxType type, string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null);

    /// <summary>Makes a tomb with copies of everything; returns its id, or null when there is nothing to put into it.</summary>
    /// <param name="ownerId">Empty for the local player.</param>
    string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId);

    /// <summary>Opens the nearest box. Of the tombs, only the local player's own that can be seen take part.</summary>
    void BoxInteractClick();

    /// <summary>Opens that box; a tomb only for its owner.</summary>
    void BoxInteractClick(string id);

    /// <summary>Brings the local player's tombs to where he stands.</summary>
    void SummonTomb();

    /// <summary>Has the local player's visible tombs hidden after so many milliseconds.</summary>
    void SetMyTombsTimer(long milliSec);

    /// <summary>The local player's tombs, and what each costs in gems.</summary>
    Dictionary<BoxInstance, int> GetMyTombsWithPrices();

    /// <summary>Things of the local player lie in a tomb that can be seen.</summary>
    bool IsTombWaiting();

    /// <summary>Takes a tomb with all that is in it if there is room, else shows what is in the box.</summary>
    void Open(BoxInstance box);

    IEnumerable<InventoryItem> GetBoxItems(string boxId);

    /// <summary>Without asking the host.</summary>
    void RemoveItem(string itemId);

    /// <inheritdoc cref="RemoveItem"/>
    void UpdateItem(InventoryItem item);

    void UpdateBox(BoxInstance box);

    /// <summary>Asks the host for a change of a box as the player sees it, for things or gems.</summary>
    /// <param name="expected">None for a new one.</param>
    void ConcurrentChange(BoxInstance? expected, BoxInstance requested, HandOver? handOver);

    /// <summary>Takes a box down. What somebody has put into it meanwhile falls to the ground.</summary>
    /// <param name="parts">What the player gets for the box itself.</param>
    void RemoveBox(string id, HandOver? parts = null);

    bool IsSlotFree(string boxId, int slot);

    InventoryItem? GetItemBySlot(string boxId, int slot);

    /// <summary>Changes what boxes hold, if they still hold what is expected.</summary>
    /// <param name="expectedBoxItemsState">An item without an id and with an empty stack stands for a free slot.</param>
    /// <param name="requestedBoxItemsState">An empty stack removes the item of its id.</param>
    /// <param name="handOver">What the player gets and gives by it.</param>
    void ConcurrentChange(
        InventoryItem[] expectedBoxItemsState, InventoryItem[] requestedBoxItemsState, Action<bool>? responseHandler,
        HandOver? handOver = null);

    /// <summary>The box that is being opened, or null.</summary>
    string? GetOpeningBoxId();

    /// <summary>How many chests stand.</summary>
    int GetCurrBoxesCount();

    BoxLevelInfo GetBoxLevelInfo(int level);

    /// <summary>-1 when chests have no levels.</summary>
    int GetMaxBoxLevel();

    BoxInstance? GetCurrentOpenedBox();

    BoxInstance? GetBox(string id);

    /// <summary>Those that players have put up and that stand, which no tomb of the dead is one of.</summary>
    IEnumerable<BoxInstance> GetBuiltBoxes();

    void SetCurrentOpenedBox(BoxInstance box);

    /// <summary>Some player of the room has it open.</summary>
    bool IsLookedInto(string id);

    /// <inheritdoc cref="GetBoxItems"/>
    IEnumerable<InventoryItem> GetAllItemsBoxById(string id);
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Box;

/// <summary>
/// The chests of the world, the boxes of the neighbours, and the tombs with the belongings of dead players. The host decides on every
/// change of their contents.
/// </summary>
public interface IBoxManager : IBean, IEventController<OnBoxEvent, OnBoxEventParameters>
{
    bool IsBoxBuilding(string name);

    /// <summary>Milliseconds until a tomb is hidden.</summary>
    long TombLiveTimeMilliSec();

    bool IsPlayerChest(string name);

    /// <summary>Creates the box for a building that a player places.</summary>
    /// <param name="ownerId">Empty for the local player.</param>
    /// <param name="price">What the player has paid for the box; null for nothing.</param>
    void NewBox(string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null);

    /// <summary>Creates a box and returns its id. A chest gets the highest level of the chests that were taken down before.</summary>
    string NewBox(BoxType type, string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null);

    /// <summary>Makes a tomb with copies of all belongings. Returns its id, or null when there is nothing to put into it.</summary>
    /// <param name="ownerId">Empty for the local player.</param>
    string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId);

    /// <summary>Opens the nearest box. Of the tombs, only visible ones of the local player count.</summary>
    void BoxInteractClick();

    /// <summary>Opens the box with this id. A tomb opens only for its owner.</summary>
    void BoxInteractClick(string id);

    /// <summary>Brings the local player's tombs to where he stands.</summary>
    void SummonTomb();

    /// <summary>Hides the local player's visible tombs after this many milliseconds.</summary>
    void SetMyTombsTimer(long milliSec);

    /// <summary>The local player's tombs, with the price of each in gems.</summary>
    Dictionary<BoxInstance, int> GetMyTombsWithPrices();

    /// <summary>Whether a visible tomb holds belongings of the local player.</summary>
    bool IsTombWaiting();

    /// <summary>Takes a tomb with all of its contents if the player has room for them. Otherwise opens the screen of the box.</summary>
    void Open(BoxInstance box);

    IEnumerable<InventoryItem> GetBoxItems(string boxId);

    /// <summary>Removes an item from its box without asking the host.</summary>
    void RemoveItem(string itemId);

    /// <inheritdoc cref="RemoveItem"/>
    void UpdateItem(InventoryItem item);

    void UpdateBox(BoxInstance box);

    /// <summary>Asks the host to change a box. Refused if another player has upgraded it or taken it down meanwhile.</summary>
    /// <param name="expected">The box as the player sees it; null for a new one.</param>
    void ConcurrentChange(BoxInstance? expected, BoxInstance requested, HandOver? handOver);

    /// <summary>Takes a box down. Items that another player has put into it meanwhile drop to the ground.</summary>
    /// <param name="parts">What the player gets back for the box.</param>
    void RemoveBox(string id, HandOver? parts = null);

    bool IsSlotFree(string boxId, int slot);

    InventoryItem? GetItemBySlot(string boxId, int slot);

    /// <summary>Changes the contents of boxes, if they are still as expected.</summary>
    /// <param name="expectedBoxItemsState">An item without an id and with an empty stack stands for a free slot.</param>
    /// <param name="requestedBoxItemsState">The new contents. An empty stack removes the item with its id.</param>
    /// <param name="handOver">What the player gets and gives in the exchange.</param>
    void ConcurrentChange(
        InventoryItem[] expectedBoxItemsState, InventoryItem[] requestedBoxItemsState, Action<bool>? responseHandler,
        HandOver? handOver = null);

    /// <summary>The box that is being opened, or null.</summary>
    string? GetOpeningBoxId();

    /// <summary>Number of chests that stand.</summary>
    int GetCurrBoxesCount();

    BoxLevelInfo GetBoxLevelInfo(int level);

    /// <summary>The highest level of a chest, or -1 when chests have no levels.</summary>
    int GetMaxBoxLevel();

    BoxInstance? GetCurrentOpenedBox();

    BoxInstance? GetBox(string id);

    /// <summary>The boxes that stand as buildings, which excludes tombs.</summary>
    IEnumerable<BoxInstance> GetBuiltBoxes();

    void SetCurrentOpenedBox(BoxInstance box);

    /// <summary>Whether any player looks into the box.</summary>
    bool IsLookedInto(string id);

    /// <inheritdoc cref="GetBoxItems"/>
    IEnumerable<InventoryItem> GetAllItemsBoxById(string id);
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>There are no boxes yet. The dead keep what they carry.</summary>
[Singleton]
public sealed class BoxManager : Component, IBoxManager, IAbsent
{
    public bool IsBoxBuilding(string name) => false;

    public long TombLiveTimeMilliSec() => 0;

    public bool IsPlayerChest(string name) => false;

    public void NewBox(string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId) { }

    public string NewBox(BoxType type, string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId) => "";

    public string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId) => null;

    public void BoxInteractClick() { }

    public void BoxInteractClick(string id) { }

    public void SummonTomb() { }

    public void SetMyTombsTimer(long milliSec) { }

    public Dictionary<BoxInstance, int> GetMyTombsWithPrices() => [];

    public void Open(BoxInstance box) { }

    public IEnumerable<InventoryItem> GetBoxItems(string boxId) => [];

    public void RemoveItem(string itemId) { }

    public void UpdateItem(InventoryItem item) { }

    public void UpdateBox(BoxInstance box) { }

    public void RemoveBox(string id) { }

    public bool IsSlotFree(string boxId, int slot) => true;

    public InventoryItem? GetItemBySlot(string boxId, int slot) => null;

    public void ConcurrentChange(InventoryItem[] expectedBoxItemsState, InventoryItem[] requestedBoxItemsState, Action<bool>? responseHandler) =>
        responseHandler?.Invoke(false);

    public string? GetOpeningBoxId() => null;

    public int GetCurrBoxesCount() => 0;

    public BoxLevelInfo GetBoxLevelInfo(int level) => default;

    public int GetMaxBoxLevel() => -1;

    public BoxInstance? GetCurrentOpenedBox() => null;

    public BoxInstance? GetBox(string id) => null;

    public void SetCurrentOpenedBox(BoxInstance box) { }

    public IEnumerable<InventoryItem> GetAllItemsBoxById(string id) => [];

    public void AddListener<TA>(Action<OnBoxEventParameters> action, EventContextType eventContextType) where TA : OnBoxEvent { }

    public void RemoveListener<TR>(Action<OnBoxEventParameters> action, EventContextType eventContextType) where TR : OnBoxEvent { }
}

using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A stack of one kind of item, in an inventory, a box or a tomb.</summary>
[NetworkType(245)]
public sealed class InventoryItem : IHaveId<string>, ISyncEntity, IEquatable<InventoryItem>
{
    public string id;
    public string itemId = "";
    public int stackSize = 1;

    /// <summary>For an item in a tomb: whether the player wore or held it.</summary>
    public bool equipped;

    /// <summary>Id of the box or tomb that contains the stack; empty in a player's inventory.</summary>
    public string boxId = "";

    public int slot;

    public InventoryItem() : this(Guid.NewGuid().ToString())
    {
    }

    public InventoryItem(string id) => this.id = id;

    public InventoryItem(InventoryItem other)
    {
        (id, itemId, stackSize) = (other.id, other.itemId, other.stackSize);
        (equipped, boxId, slot) = (other.equipped, other.boxId, other.slot);
    }

    public bool IsVoid() => stackSize == 0;

    public bool IsPrefSave() => true;

    public bool IsSound() => stackSize is >= 0 and <= LootItem.MaxCount;

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsHaveId() => !string.IsNullOrEmpty(id);

    public bool Equals(InventoryItem? other) =>
        other is not null && id == other.id && itemId == other.itemId && stackSize == other.stackSize
        && equipped == other.equipped && boxId == other.boxId && slot == other.slot;

    public override bool Equals(object? obj) => Equals(obj as InventoryItem);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
}

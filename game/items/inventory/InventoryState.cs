using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>All that a player carries, wears and holds.</summary>
[NetworkType(231)]
public sealed class InventoryState : IHaveId<string>, ISyncEntity
{
    public string? id;
    public string? playerId;

    /// <summary>Number of slots.</summary>
    public int size;

    /// <summary>The stacks by slot. A free slot has no entry.</summary>
    public Dictionary<int, InventoryItem>? items;

    /// <summary>Item tags by the number of their <see cref="Items.EquipmentSlot"/>.</summary>
    public Dictionary<int, string>? equippedItems;

    /// <summary>The weapon of each tab; null for an empty one.</summary>
    public List<string?>? savedWeapons;

    public int currentWeapon;

    public string GetId() => id ?? "";

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => size == 0;

    public bool IsPrefSave() => false;
}

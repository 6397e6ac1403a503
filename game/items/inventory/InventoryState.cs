using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Everything that a player carries, wears and holds.</summary>
[NetworkType(231)]
public sealed class InventoryState : IHaveId<string>, ISyncEntity
{
    public string? id;
    public string? playerId;

    /// <summary>Number of slots.</summary>
    public int size;

    /// <summary>The stacks by slot. A free slot has no entry.</summary>
    public Dictionary<int, InventoryItem>? items;

    /// <summary>Tags of worn and held items, by the number of their <see cref="Items.EquipmentSlot"/>.</summary>
    public Dictionary<int, string>? equippedItems;

    /// <summary>Tag of the weapon in each tab; null for an empty tab.</summary>
    public List<string?>? savedWeapons;

    public int currentWeapon;

    public string GetId() => id ?? "";

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => size == 0;

    public bool IsPrefSave() => false;

    public bool IsSound() => items is null || items.Values.All(stack => stack is null || stack.IsSound());
}

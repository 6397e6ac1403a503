using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Puts all belongings of the player into a tomb, and takes them back from it.</summary>
internal sealed class TombExchange(InventoryState state, PlayerEquipment equipment, IInventoryManager inventory) : ISubBean
{
    /// <summary>
    /// Height above the ground, in metres, up to which a tomb lies on top of the rock or the fallen tree on which the player has died.
    /// Players on the ground can't reach a higher one.
    /// </summary>
    private const float HighestPlace = 1.7f;

    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    /// <returns>Id of the tomb, or null if none could be made.</returns>
    public string? Drop()
    {
        var place = playerManager.GetLocalPlayerPosition();
        if (terrainManager.TryGetPointOnTerrain(place, out var ground))
            place = FindScenery(place) is { } top && top.Y - ground.Y < HighestPlace ? top : ground;
        var rotation = playerManager.GetLocalPlayerTransform()?.Rotation ?? Quaternion.Identity;
        // Without a tomb, the player must keep his belongings.
        if (boxManager.NewTomb(state, place, rotation, Guid.Empty) is not { Length: > 0 } tomb)
            return null;
        equipment.ApplyAllModifiers(false);
        state.items!.Clear();
        state.equippedItems!.Clear();
        state.savedWeapons = [.. new string?[PlayerEquipment.Tabs]];
        inventory.SetupCurrentWeapon();
        inventory.SaveInventoryState();
        return tomb;
    }

    /// <summary>Number of inventory slots needed for the items that can't go back to their tab or equipment slot.</summary>
    public int SlotsNeeded(BoxInstance tomb)
    {
        InventoryItem[] content = [.. boxManager.GetBoxItems(tomb.id)];
        return Carried(content).Count() + Worn(tomb, content, fitting: false).Length + Weapons(tomb, content, fitting: false).Length;
    }

    /// <summary>The clothes and weapons in the tomb that need no room in the bag, as their places on the player are free.</summary>
    public InventoryItem[] Fitting(BoxInstance tomb)
    {
        InventoryItem[] content = [.. boxManager.GetBoxItems(tomb.id)];
        return
        [
            .. Worn(tomb, content, fitting: true).Select(row => row.Stack)
                .Concat(Weapons(tomb, content, fitting: true).Select(row => row.Stack)).Except(Carried(content).Select(row => row.Stack)),
        ];
    }

    /// <summary>Puts weapons into their tabs, equips clothes, and adds the rest to the inventory. What doesn't fit is dropped.</summary>
    public void Take(BoxInstance tomb, IReadOnlyList<InventoryItem> content)
    {
        foreach (var (_, _, weapon) in Weapons(tomb, content, fitting: false))
            inventory.AddOrDrop(weapon, 1, tomb.position);
        foreach (var (_, tab, weapon) in Weapons(tomb, content, fitting: true))
            if (tab == state.currentWeapon)
                inventory.EquipItem(weapon);
            else
                state.savedWeapons![tab] = weapon.GetName();
        foreach (var (_, item) in Worn(tomb, content, fitting: false))
            inventory.AddOrDrop(item, 1, tomb.position);
        foreach (var (_, item) in Worn(tomb, content, fitting: true))
            inventory.EquipItem(item);
        // In the order of the player's bag. The room keeps its items in any order.
        foreach (var (stack, count) in Carried(content).OrderBy(row => row.Stack.slot))
            if (databaseManager.GetInfo<IItemInfo>(stack.itemId) is { } item)
                inventory.AddOrDrop(item, count, tomb.position);
        inventory.SetupCurrentWeapon();
        inventory.SaveInventoryState();
    }

    /// <summary>
    /// Returns the point of a rock, a fallen tree or the floor of a pond on which the player lies; null if he lies on none. Nobody would
    /// see a tomb inside them.
    /// </summary>
    private static Vector3? FindScenery(Vector3 place)
    {
        var engine = GameEngine.Current;
        return engine.Physics.Raycast(
            place + Vector3.UnitY / 2, -Vector3.UnitY, out var hit, 1, engine.Layers.Mask(GameLayers.Scenery)) ? hit.Point : null;
    }

    /// <summary>
    /// What goes into the bag. The player may have put more arrows onto the ones that he had at hand: all but one of those, too.
    /// </summary>
    private static IEnumerable<(InventoryItem Stack, int Count)> Carried(IEnumerable<InventoryItem> content) =>
        from stack in content
        let count = stack.stackSize - (stack.equipped ? 1 : 0)
        where count > 0
        select (stack, count);

    /// <summary>
    /// Clothes, accessories and shields in the tomb whose equipment slot is free (fitting) or taken. A weapon from the tomb that the player
    /// will hold with both hands takes the slot of the shield.
    /// </summary>
    private (InventoryItem Stack, EquipmentItemBase Item)[] Worn(BoxInstance tomb, IReadOnlyList<InventoryItem> content, bool fitting)
    {
        var needsBothHands = Weapons(tomb, content, fitting: true).Any(row => NeedsBothHands(row.Tab, row.Weapon));
        return
        [..
            from stack in content
            where stack.equipped && tomb.savedWeapons?.Contains(stack.id) != true
            let item = databaseManager.GetInfo<EquipmentItemBase>(stack.itemId)
            where item is not null
            let slot = item.GetSlotType()
            where (equipment.IsFree(slot) && !(needsBothHands && slot == EquipmentSlot.LeftHand)) == fitting
            select (stack, item)
        ];
    }

    /// <summary>Weapons in the tomb whose tab and hands are free (fitting) or taken.</summary>
    private (InventoryItem Stack, int Tab, WeaponInfo Weapon)[] Weapons(
        BoxInstance tomb, IReadOnlyList<InventoryItem> content, bool fitting) => [..
        from saved in (tomb.savedWeapons ?? []).Take(PlayerEquipment.Tabs).Index()
        let stack = content.FirstOrDefault(item => item.id == saved.Item)
        where stack is not null
        let weapon = databaseManager.GetInfo<WeaponInfo>(stack.itemId)
        where weapon is not null
        let isFree = state.savedWeapons![saved.Index] is null
            && (equipment.IsFree(EquipmentSlot.LeftHand) || !NeedsBothHands(saved.Index, weapon))
        where isFree == fitting
        select (stack, saved.Index, weapon)];

    /// <summary>Whether the player will hold the weapon with both hands at once, as it belongs to his current tab.</summary>
    private bool NeedsBothHands(int tab, WeaponInfo weapon) => tab == state.currentWeapon && weapon.IsTwoHanded;
}

/*
 * Holds the local player's inventory and carries out the operations on it. PostResolved loads the
 * state and builds the helpers around it, so it must run before anything is changed. ItemSlots
 * works on the same dictionary as state.items, and PlayerEquipment and TombExchange get the same
 * state object, so a change through one of them needs no copying back. Operations change slots or
 * equipment, store and publish the result with SaveInventoryState, and report it through
 * InventoryEvents. Items that find no room are dropped into the world by AddOrDrop, whereas
 * AddToInventory leaves them out.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
[PostResolveDependency(
    typeof(IPreferenceManager), typeof(IPlayerPropertiesManager), typeof(ILoadSceneManager), typeof(IRoomPropertiesManager),
    typeof(IPlayerStatsManager), typeof(IPlayersIdManager), typeof(IDatabaseManager))]
public sealed class InventoryManager : Component, IInventoryManager
{
    public const string InventoryStatePreferenceKey = "InventoryState";
    /// <summary>
    /// Despite its name, the key of a player property, not of a preference: PublishEquipment writes
    /// it and GetPlayerEquippedItems reads it for any player.
    /// </summary>
    public const string EquipmentStatePreferenceKey = "EquipmentState";
    /// <summary>
    /// Kept apart from the inventory state, so that a player who has lost everything is not given
    /// the default items again.
    /// </summary>
    private const string DefaultItemsGotKey = "DefaultItemsGot";
    private const string StackMultiplierStat = "InventoryStackMultiplier";

    /// <summary>Start of the flying icon for items that don't come from a place in the world.</summary>
    private static readonly Vector3 nowhere = Vector3.One;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerPropertiesManager playerPropertiesManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;

    /// <summary>
    /// Replaced once, in PostResolved. After that, neither this object nor its items dictionary may
    /// be exchanged, as slots and the other helpers would go on working with the old one.
    /// </summary>
    private InventoryState state = new();
    private ItemSlots slots = null!;
    private PlayerEquipment equipment = null!;
    private ConsumableUse consumables = null!;
    private TombExchange tombs = null!;
    /// <summary>
    /// Null until PostResolved, which OnDestroyed has to allow for.
    /// </summary>
    private RoomInventories? roomInventories;
    private InventoryEvents? events;

    /// <summary>
    /// Used only if the saved state has no positive size. Changing it doesn't resize an existing
    /// inventory.
    /// </summary>
    public int BaseInventorySize { get; set; } = 10;

    /// <summary>The largest number of slots that the inventory can be expanded to.</summary>
    public int MaxInventorySize { get; set; } = 45;

    /// <summary>Tags of the clothes that a new player carries.</summary>
    [SelectiveString("EquipmentTypes")]
    public IReadOnlyList<string> DefaultEquipment { get; set; } = [];

    /// <summary>
    /// Tags of weapons that are put into the inventory with the default equipment, not into a
    /// weapon tab.
    /// </summary>
    [SelectiveString("WeaponTypes")]
    public IReadOnlyList<string> DefaultWeapon { get; set; } = [];

    public IReadOnlyList<ItemRarityInfo> RarityInfo { get; set; } = [];

    /// <summary>The figure on the inventory screen.</summary>
    public PlayerMannequin? Mannequin { get; private set; }

    /// <summary>
    /// The order matters: the state is completed before the helpers receive it, since slots needs a
    /// dictionary and a valid size. The default items come last, because adding them raises events
    /// and saves, which needs events, slots and roomInventories.
    /// </summary>
    public void PostResolved()
    {
        events = context.InjectDependenciesTo(new InventoryEvents());
        state = preferenceManager.LoadValue(InventoryStatePreferenceKey, new InventoryState());
        InventoryLoading.Complete(state, playersIdManager.GetLocalPlayerId().ToString(), BaseInventorySize, databaseManager, Engine.Log);
        slots = new(state.items!, state.size, MaxStackSize);
        equipment = new(state, databaseManager, playerStatsManager);
        consumables = context.InjectDependenciesTo(new ConsumableUse(slots));
        tombs = context.InjectDependenciesTo(new TombExchange(state, equipment, this));
        equipment.ApplyAllModifiers(true);
        SetupCurrentWeapon();
        PublishEquipment();
        // Passes on the inventory that roomInventories reports, with no item, so listeners of this
        // action must accept a null item.
        roomInventories = context.InjectDependenciesTo(new RoomInventories(inventory =>
            events.Tell(null, 0, 0, InventoryAction.OtherPlayerInventoryUpdate, inventory)));
        roomInventories.Publish(state);
        GiveDefaultItems();
    }

    public void AddListener<TA>(Action<OnInventoryItemEventParameters> action, EventContextType eventContextType)
        where TA : OnInventoryItemEvent => events!.Events.AddListener<TA>(action, eventContextType);

    /// <summary>
    /// Unlike AddListener, does nothing before PostResolved has created the events.
    /// </summary>
    public void RemoveListener<TR>(Action<OnInventoryItemEventParameters> action, EventContextType eventContextType)
        where TR : OnInventoryItemEvent => events?.Events.RemoveListener<TR>(action, eventContextType);

    /// <summary>
    /// Stores the whole state as a preference, and publishes the worn items and the state to the
    /// others. Code that changes state or slots directly has to call this afterwards.
    /// </summary>
    public void SaveInventoryState()
    {
        preferenceManager.SaveValue(InventoryStatePreferenceKey, state);
        PublishEquipment();
        roomInventories!.Publish(state);
    }

    public void SetInventorySize(int size)
    {
        // The size is held twice and must stay equal: slots.Size limits where items are added,
        // while state.size is saved and limits MoveItem.
        state.size = slots.Size = size;
        SaveInventoryState();
        events!.Tell(null, 0, 0, InventoryAction.Expanded);
    }

    public int GetInventorySize() => state.size;

    /// <summary>
    /// Counts free slots only. A full inventory may still take items into stacks that are below
    /// their limit.
    /// </summary>
    public bool IsInventoryFull() => slots.FreeCount <= 0;

    public bool CanExpandInventory() => state.size < MaxInventorySize;

    public int GetFreeInventorySlotID() => slots.FirstFree();

    public bool IsSlotFree(int slotID) => GetItemStackCount(slotID) == 0;

    /// <summary>
    /// Returns 0 for a free slot and also for a number outside the inventory, as neither has an
    /// entry.
    /// </summary>
    public int GetItemStackCount(int slot) => slots.At(slot)?.stackSize ?? 0;

    public InventoryItem? GetSlotItem(int slotID) => slots.At(slotID);

    public InventoryItem? GetItem(int slot) => slots.At(slot);

    public ItemSlots PlanSlots() => slots.Copy();

    /// <summary>
    /// The product is cut to a whole number, but is at least 1: a multiplier of 1.5 and a stack
    /// size of 5 give 7, and a multiplier of 0 gives 1.
    /// </summary>
    public int GetMaxStackSize(IItemInfo itemInfo) =>
        Math.Max(1, (int)(playerStatsManager.GetStatValue(StackMultiplierStat) * itemInfo.GetMaxStackSize()));

    /// <summary>
    /// Can be negative if the limit has sunk: with a limit of 10, one stack of 14 and no free slot,
    /// it is -4.
    /// </summary>
    public int HowMuchCanAddToInventory(string itemType) => slots.Room(itemType);

    public bool IsCanAddToInventory(string itemType, int amount) => slots.Room(itemType) >= amount;

    public int GetItemInventoryCount(IItemInfo item) => slots.Count(item.GetName());

    public int GetItemInventoryCount(string itemType) => slots.Count(itemType);

    public int GetItemInventoriesCount(string itemType) => roomInventories!.Count(itemType);

    /// <summary>
    /// Returns the stack that was enlarged or created last, or null if nothing fitted. The rest of
    /// the amount is not added. With saveState false, the caller has to save later.
    /// </summary>
    public InventoryItem? AddToInventory(IItemInfo item, int amount, Vector3 worldPos, bool saveState = true, bool sendEvent = true)
    {
        var added = Add(item, amount, worldPos, sendEvent);
        if (saveState)
            SaveInventoryState();
        return added.Last;
    }

    public InventoryItem? AddToInventory(string itemType, int amount, Vector3 worldPos, bool saveState = true, bool sendEvent = true) =>
        AddToInventory(Find(itemType), amount, worldPos, saveState, sendEvent);

    /// <summary>
    /// Items of which nothing fitted are missing from the result, so the caller can compare it with
    /// what was asked. Saves once for the whole batch.
    /// </summary>
    public Dictionary<IItemInfo, int> TryAddToInventory(Dictionary<IItemInfo, int> items, Vector3 worldPos)
    {
        var added = new Dictionary<IItemInfo, int>();
        foreach (var (item, count) in items)
            if (Add(item, count, worldPos).Count is var fitted and > 0)
                added.Add(item, fitted);
        SaveInventoryState();
        return added;
    }

    public void AddToInventoryOrDropAsLoot(IItemInfo item, int amount) => AddOrDrop(item, amount, nowhere);

    /// <summary>
    /// Fills the given slot, then other stacks and free slots, and drops the rest. For 8 items with
    /// room for 3 in the slot and 4 elsewhere, 3 are placed, 5 are left, Add takes 4, and 1 is
    /// dropped. With slot -1, AddAt places nothing and Add does all the work.
    /// </summary>
    public void AddOrDrop(IItemInfo item, int amount, Vector3 worldPos, int slot = -1)
    {
        var placed = slots.AddAt(slot, item.GetName(), amount);
        if (placed > 0)
            events!.TellAdded(item, new(placed, slot, null), worldPos, true);
        var left = amount - placed;
        // Skipped if the given slot took everything, as Add would otherwise announce a second
        // addition of 0 items.
        if (left > 0 || placed == 0)
            left -= Add(item, left, worldPos).Count;
        SaveInventoryState();
        Drop(item, left, playerManager.GetLocalPlayerTransform()?.Rotation ?? Quaternion.Identity);
    }

    public void RemoveInventoryItem(int slot, int amount)
    {
        if (slots.At(slot) is not { } stack)
            return;
        // Read before TakeAt, which lowers stackSize on this same object.
        var asked = amount == 0 ? stack.stackSize : amount;
        slots.TakeAt(slot, asked);
        events!.Tell(Find(stack.itemId), asked, 0, InventoryAction.ItemRemoved);
        SaveInventoryState();
    }

    public void RemoveInventoryItem(IItemInfo item, int amount)
    {
        // An amount of 0 means all: the huge limit empties each slot with this item. The event
        // carries the count really taken and the last emptied slot, or 0.
        var taken = slots.Take(item.GetName(), amount == 0 ? int.MaxValue : amount);
        events!.Tell(item, taken.Count, taken.Slot, InventoryAction.ItemRemoved);
        SaveInventoryState();
    }

    public void RemoveInventoryItem(string itemType, int amount) => RemoveInventoryItem(Find(itemType), amount);

    public void DropInventoryItem(int slot)
    {
        if (slots.At(slot) is not { } stack)
            return;
        // The count must be read first: removing the stack sets its stackSize to 0, and nothing
        // would be dropped.
        var (item, count) = (Find(stack.itemId), stack.stackSize);
        RemoveInventoryItem(slot, 0);
        Drop(item, count, Quaternion.Identity);
    }

    public void MoveItem(int slotFrom, int slotTo)
    {
        if (slots.At(slotFrom) is not { } stack || slotFrom == slotTo || slotTo < 0 || slotTo >= state.size)
            return;
        var item = Find(stack.itemId);
        // Has to be asked before the move, which fills a free target slot.
        var toFree = slots.At(slotTo) is null;
        var moved = slots.Move(slotFrom, slotTo);
        // Only true if the source slot became empty, so not after a swap or a partial merge.
        // Moving 5 items to a free slot reports 5 removed and 5 moved; merging 3 completely into
        // another stack reports 0 removed and 3 moved.
        if (slots.At(slotFrom) is null)
            events!.Tell(item, toFree ? moved : 0, 0, InventoryAction.ItemRemoved);
        events!.Tell(item, moved, 0, InventoryAction.ItemMoved);
        SaveInventoryState();
    }

    public bool SplitStack(int slot, int newStackAmount)
    {
        // Both parts must keep at least one item: a stack of 5 can give away 1 to 4. A free slot
        // is needed for the new stack.
        if (slots.At(slot) is not { } stack || slots.FirstFree() is var free && free < 0 || newStackAmount < 1
            || newStackAmount >= stack.stackSize)
            return false;
        // The old stack is changed directly and only becomes saved through SetItem, which saves
        // the new stack as well.
        stack.stackSize -= newStackAmount;
        SetItem(free, new() { itemId = stack.itemId, stackSize = newStackAmount, slot = free });
        return true;
    }

    public void SetItem(int slot, InventoryItem item)
    {
        // Compares only the sizes, whichever item was there before: 3 replaced by 5 reports 2
        // added, 5 replaced by 2 reports 3 removed. Equal sizes report 0 removed.
        var change = item.stackSize - GetItemStackCount(slot);
        // Stores the object itself, and slots sees it at once because it shares the dictionary.
        // The caller sets the item's own slot field, as SplitStack does.
        state.items![slot] = item;
        events!.Tell(Find(item.itemId), Math.Abs(change), 0, change > 0 ? InventoryAction.ItemAdded : InventoryAction.ItemRemoved);
        SaveInventoryState();
    }

    public void EquipItem(IItemInfo item)
    {
        if (item is not EquipmentItemBase wanted)
            return;
        var displaced = equipment.Equip(wanted);
        // Also saves if nothing was displaced, so the newly worn item is stored before listeners
        // hear of it.
        GiveBack(displaced);
        events!.TellUnequipped(displaced);
        SetupCurrentWeapon();
        events!.Tell(item, 1, 0, InventoryAction.ItemEquipped);
    }

    public void EquipFromSlot(int slot, int? tab = null)
    {
        if (slots.At(slot) is not { } stack || databaseManager.GetInfo(stack.itemId) is not EquipmentItemBase item)
            return;
        // Taken out before anything is equipped, so that a single item leaves its slot free for
        // the one it displaces, even in a full inventory.
        slots.TakeAt(slot, 1);
        events!.Tell(item, 1, 0, InventoryAction.ItemRemoved);
        // The tab must be current before EquipItem runs, for the weapon to land in it. Without a
        // wanted tab, only weapons need room made for them.
        if (tab is { } wanted)
            TakeWeapon(wanted);
        else if (item is WeaponInfo weapon)
            this.MakeRoomFor(weapon);
        EquipItem(item);
    }

    public void UnequipItem(EquipmentSlot slot)
    {
        if (equipment.Unequip(slot) is not { } item)
            return;
        events!.TellUnequipped([item]);
        SaveInventoryState();
    }

    public void UnequipToInventory(EquipmentSlot slot, int bagSlot = -1)
    {
        if (equipment.Unequip(slot) is not { } item)
            return;
        GiveBack([item], bagSlot);
        events!.TellUnequipped([item]);
        SetupCurrentWeapon();
    }

    /// <summary>
    /// Looks at worn and held items only; savedWeapons, with the weapons of the other tabs, is not
    /// searched.
    /// </summary>
    public bool IsItemEquipped(string itemName) => state.equippedItems!.ContainsValue(itemName);

    public List<string> GetEquippedItemNames() => [.. state.equippedItems!.Values];

    public bool IsEquipmentSlotFree(EquipmentSlot slot) => equipment.IsFree(slot);

    public EquipmentItemBase? GetEquippedItem(EquipmentSlot slot) => equipment.At(slot);

    public ToolItemInfo? GetEquippedTool() => equipment.At(EquipmentSlot.RightHand) as ToolItemInfo;

    public void GetPlayerEquippedItems(Guid playerId, out Dictionary<int, string>? itemsNames) =>
        itemsNames = playerPropertiesManager.GetProperty<Dictionary<int, string>>(playerId, EquipmentStatePreferenceKey);

    public int GetCurrentWeaponTab() => state.currentWeapon;

    public WeaponInfo? GetTabWeapon(int tab) => equipment.WeaponOf(tab);

    /// <summary>
    /// Wraps around from the last tab to the first: with 3 tabs, (2 + 1) % 3 is 0.
    /// </summary>
    public void SwitchWeaponTab() => TakeWeapon((state.currentWeapon + 1) % PlayerEquipment.Tabs);

    public void TakeWeapon(int tab)
    {
        if (tab == state.currentWeapon)
            return;
        // The old weapon stays in its tab, so it is reported as unequipped but not given back.
        // Only the displaced items go into the inventory or to the ground.
        var (old, next, displaced) = equipment.SwitchTab(tab);
        GiveBack(displaced);
        if (old is not null)
            events!.TellUnequipped([old]);
        events!.TellUnequipped(displaced);
        SetupCurrentWeapon();
        if (next is not null)
            events!.Tell(next, 1, 0, InventoryAction.ItemEquipped);
    }

    /// <summary>
    /// Has to be called after each change of the held weapon or the tab, as the game UI is not told
    /// otherwise.
    /// </summary>
    public void SetupCurrentWeapon() => commonGameUIController.OnWeaponChanged(equipment.CurrentWeapon);

    public void UseConsumableItem(int slot)
    {
        if (slots.At(slot) is not { } stack || databaseManager.GetInfo(stack.itemId) is not ConsumableItemInfo item)
            return;
        // The effect comes before the removal. RemoveInventoryItem then saves, and ItemUsed
        // follows ItemRemoved.
        consumables.Apply(item);
        RemoveInventoryItem(slot, 1);
        events!.Tell(item, 1, 0, InventoryAction.ItemUsed);
    }

    public void UseConsumableItem(ConsumableItemInfo consumableItem)
    {
        consumables.Apply(consumableItem);
        RemoveInventoryItem(consumableItem, 1);
        events!.Tell(consumableItem, 1, 0, InventoryAction.ItemUsed);
    }

    public bool HasAnyFood(List<string> foodTypes, out string? availableFoodType)
    {
        // The type of the first match among the carried food, or null if there is none, which
        // makes the result false.
        availableFoodType = consumables.Carried(foodTypes).FirstOrDefault()?.GetFoodType();
        return availableFoodType is not null;
    }

    public void RemoveRandomFoodOfType(string foodType)
    {
        // Only removes the food: its effect is not applied and ItemUsed is not raised. Does
        // nothing if no such food is carried.
        if (consumables.Carried([foodType]).Random() is { } food)
            RemoveInventoryItem(food, 1);
    }

    public string? DropTomb() => tombs.Drop();

    public bool CanTakeTomb(BoxInstance tomb) => slots.FreeCount >= tombs.SlotsNeeded(tomb);

    public InventoryItem[] GetFittingFromTomb(BoxInstance tomb) => tombs.Fitting(tomb);

    public void TakeTomb(BoxInstance tomb, IReadOnlyList<InventoryItem> content)
    {
        tombs.Take(tomb, content);
        // Has neither an item nor an inventory, so listeners can't tell from it what changed and
        // must accept null for both.
        events!.Tell(null, 0, 0, InventoryAction.OtherPlayerInventoryUpdate);
        // The tomb may have put clothes back on, so the looks are renewed after the exchange. The
        // material depends on whether the player is a spirit.
        playerManager.GetLocalPlayer()?.SceneObject.Get<AvatarLooks>()?.ClothesMaterial(playerManager.GetLocalPlayer()!.IsSpirit());
        playerManager.RefreshCustomizations();
        playerManager.RefreshOtherPlayersCustomizations();
    }

    /// <summary>
    /// The first row for a rarity counts; a rarity without a row gets a transparent colour.
    /// </summary>
    public Color GetRarityColor(ItemRarity rarity) => RarityInfo.FirstOrDefault(row => row.Rarity == rarity)?.Color ?? Color.Clear;

    public void SetMannequin(PlayerMannequin mannequin) => Mannequin = mannequin;

    public Vector2 GetScreenButtonPosition() => commonGameUIController.GetInventoryButtonPosition();

    protected override void OnDestroyed() => roomInventories?.Leave();

    /// <summary>
    /// Doesn't save, so that callers can save once after several additions. The icon and the
    /// analytics follow even with sendEvent false, and the count may be smaller than the amount.
    /// </summary>
    private AddedItems Add(IItemInfo item, int amount, Vector3 worldPos, bool sendEvent = true)
    {
        var added = slots.Add(item.GetName(), amount);
        events!.TellAdded(item, added, worldPos, sendEvent);
        return added;
    }

    /// <summary>
    /// Puts items back into the inventory and saves. Must come before listeners are told, so that no item is ever neither worn nor carried.
    /// </summary>
    private void GiveBack(IReadOnlyList<EquipmentItemBase> items, int slot = -1)
    {
        foreach (var item in items)
        {
            // Asked before AddOrDrop, which would change the answer by using up the last room.
            if (!IsCanAddToInventory(item.GetName(), 1))
                events!.TellFull();
            AddOrDrop(item, 1, Vector3.Zero, slot);
        }
        // AddOrDrop has saved already if there were items. This covers the empty list, so callers
        // can rely on a save in both cases.
        if (items.Count == 0)
            SaveInventoryState();
    }

    /// <summary>
    /// Drops items at the player's feet. Those of a dreamer lie beside his bed, as he can't pick them up before he wakes there.
    /// </summary>
    private void Drop(IItemInfo item, int count, Quaternion rotation)
    {
        // A count of 0 or less drops nothing, so AddOrDrop can pass its remainder unchecked.
        // WakeUpPosition is null for a player who is not dreaming, and his own position is used.
        if (count > 0)
            worldInventoryManager.Add(
                item, count, playerManager.GetLocalPlayer()?.WakeUpPosition ?? playerManager.GetLocalPlayerPosition(), rotation);
    }

    /// <summary>
    /// Publishes a copy, so later changes of the worn items don't alter a property that was already
    /// set.
    /// </summary>
    private void PublishEquipment() =>
        playerPropertiesManager.SetProperty(EquipmentStatePreferenceKey, new Dictionary<int, string>(state.equippedItems!));

    /// <summary>
    /// Handed to slots, which asks it anew for each calculation. A changed multiplier therefore
    /// counts at once, without rebuilding slots.
    /// </summary>
    private int MaxStackSize(string item) => GetMaxStackSize(Find(item));

    /// <summary>
    /// Throws for an unknown tag. Methods that take a tag from the caller therefore fail before
    /// they change anything.
    /// </summary>
    private IItemInfo Find(string item) =>
        databaseManager.GetInfo<IItemInfo>(item)
            ?? throw new ArgumentException($"There is no item '{item}'. Only tags of items can be carried.");

    private void GiveDefaultItems()
    {
        if (preferenceManager.LoadValue(DefaultItemsGotKey, false))
            return;
        foreach (var item in DefaultEquipment.Concat(DefaultWeapon))
            AddToInventory(item, 1, Vector3.Zero);
        preferenceManager.SaveValue(DefaultItemsGotKey, true);
    }
}

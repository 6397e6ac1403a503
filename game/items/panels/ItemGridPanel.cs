using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Base of all screens that show the player's inventory. Lets him select, inspect, drag, split and throw away stacks.</summary>
public abstract class ItemGridPanel : BaseUIController, IItemUIController, IUsesItems
{
    private const string BurntFood = "Items/Consumables/BurntFood00";

    /// <summary>Seconds for which a cell must be held to show the details of its item.</summary>
    private const float LongTapTime = 0.5f;

    [Inject] protected readonly IInventoryManager InventoryManager = null!;
    [Inject] protected readonly IDatabaseManager DatabaseManager = null!;
    [Inject] protected readonly IPlayerManager PlayerManager = null!;
    [Inject] private readonly IItemInfoView itemInfoView = null!;
    [Inject] private readonly StackSplitPopup stackSplitPopup = null!;
    [Inject] private readonly IYesNoView yesNoView = null!;

    private Transform? draggedTransform;
    private string draggedId = "";
    private bool hasFocus;

    /// <summary>Whether the player is being asked if he wants to throw a stack away.</summary>
    private bool isAsking;

    private float heldFor;
    private bool pressed;

    /// <summary>The slot from which the arrow keys lead on, even if its stack is gone by now. -1 to begin at the first one.</summary>
    private int lastSelected = -1;

    /// <summary>The cells for the slots of the player's inventory.</summary>
    protected abstract ItemGrid Bag { get; }

    protected int SelectedSlot { get; private set; } = -1;

    protected ItemUISlot? DraggingSlot { get; private set; }

    public InventoryItem? GetSelectedItem() => InventoryManager.GetSlotItem(SelectedSlot);

    public IItemInfo? GetSelectedItemInfo() => InfoOf(GetSelectedItem());

    public int GetSelectedSlot() => SelectedSlot;

    public void SelectItem(int slotIdx)
    {
        Bag.DeselectAll();
        (SelectedSlot, lastSelected, pressed, heldFor) = (slotIdx, slotIdx, true, 0);
        Bag.Cells[slotIdx].SetSelected(true);
        OnSelectionChanged();
    }

    public void DeselectAll()
    {
        Bag.DeselectAll();
        (SelectedSlot, lastSelected, pressed) = (-1, -1, false);
        OnSelectionChanged();
    }

    public void PointerUp() => pressed = false;

    /// <summary>Whether the player can throw items away. Spirits can't.</summary>
    public bool IsCanDrop() => PlayerManager.GetLocalPlayer()?.IsSpirit() != true;

    public void SplitSelectedItem(int newStackAmount)
    {
        if (!InventoryManager.SplitStack(SelectedSlot, newStackAmount)
            && GetSelectedItem() is not null && InventoryManager.IsInventoryFull())
            Refuse("InventoryFull");
    }

    /// <summary>Throws the selected stack away if the player confirms it.</summary>
    public void AskToDropSelectedItem()
    {
        if (!IsCanDrop() || GetSelectedItem() is not { id: var asked })
            return;
        yesNoView.OpenWithStandardConfig("Are you sure you want to throw away this item?", () =>
        {
            // A player who was dragging a stack when he pressed the key may have put another one into the slot.
            if (GetSelectedItem()?.id == asked)
                DropSelectedItem();
        }, null);
        isAsking = true;
    }

    public void DropSelectedItem()
    {
        if (IsCanDrop() && GetSelectedItem() is not null)
            InventoryManager.DropInventoryItem(SelectedSlot);
    }

    public virtual void Use(ItemUISlot slot)
    {
        if (!slot.IsBoxItem)
            UseSelectedItem();
    }

    public virtual void UseSelectedItem()
    {
        switch (GetSelectedItemInfo())
        {
            case EquipmentItemBase: InventoryManager.EquipFromSlot(SelectedSlot); break;
            case ConsumableItemInfo food when food.GetName() == BurntFood: Refuse("CANNOT_EAT_THIS"); break;
            case ConsumableItemInfo food when IsUsable():
                BeforeUse(food);
                InventoryManager.UseConsumableItem(SelectedSlot);
                break;
        }
    }

    public void OpenItemInfo()
    {
        if (GetSelectedItemInfo() is { } item)
            itemInfoView.OpenItemInfo(item);
    }

    /// <summary>Begins a drag. Closes the details of the item, which have opened if the player held it for a while before.</summary>
    public void SetDraggingSlot(ItemUISlot slot, Transform itemTransform)
    {
        (DraggingSlot, draggedId, draggedTransform, pressed) = (slot, slot.Id, itemTransform, false);
        if (itemInfoView.IsActive())
            itemInfoView.Close();
    }

    public Vector2 GetDraggingItemPosition() => draggedTransform is { } dragged ? new(dragged.Position.X, dragged.Position.Y) : default;

    public bool OnInventoryDragEnd()
    {
        // If a friend takes loot meanwhile, the dragged stack moves to another cell of the list, or is gone. A cut scene hides the screen.
        var dragged = DraggingSlot?.SceneObject.GetAbove<ItemGrid>() is { IsActive: true } grid
            ? grid.Cells.FirstOrDefault(cell => cell.Id == draggedId) : null;
        DraggingSlot = null;
        return dragged is not null
            && Drop(dragged, Engine.Module<UserInterface>().ElementsAt(Engine.Module<UserInterface>().Latest.Position));
    }

    public override void OnOpen()
    {
        base.OnOpen();
        Refresh();
        DeselectAll();
    }

    /// <summary>Also closes the popups above the screen, which may close because the player has died.</summary>
    public override void OnClose()
    {
        base.OnClose();
        IView[] popups = isAsking ? [itemInfoView, stackSplitPopup, yesNoView] : [itemInfoView, stackSplitPopup];
        foreach (var above in popups)
            if (above.IsActive())
                above.Close();
        isAsking = false;
    }

    /// <summary>Also called once the player has answered a question that lay above the screen.</summary>
    public override void OnFocus() => (hasFocus, isAsking) = (true, false);

    /// <summary>
    /// Ends a drag when the screen closes or another one opens above it, such as the map: the item would be thrown away when the mouse
    /// button is released.
    /// </summary>
    public override void OnFocusLost() => (hasFocus, pressed, DraggingSlot) = (false, false, null);

    /// <summary>Updates the whole screen.</summary>
    protected abstract void Refresh();

    /// <param name="under">All elements below the pointer, topmost first.</param>
    protected abstract bool Drop(ItemUISlot dragged, IReadOnlyList<SceneObject> under);

    protected abstract void OnSelectionChanged();

    /// <summary>Tells the player why an action is not possible.</summary>
    /// <param name="key">Text key of the reason.</param>
    protected abstract void Refuse(string key);

    protected virtual void BeforeUse(ConsumableItemInfo item)
    {
    }

    /// <summary>Whether the player can use the selected item. Remedies don't heal spirits, who would only lose them.</summary>
    protected bool IsUsable() =>
        GetSelectedItemInfo() is not ConsumableItemInfo { HealAmount: > 0 } || PlayerManager.GetLocalPlayer()?.IsSpirit() != true;

    protected void Listen() => InventoryManager.AddListener<OnInventoryItemEvent>(OnInventory, EventContextType.Scene);

    protected IItemInfo? InfoOf(InventoryItem? stack) => stack is null ? null : DatabaseManager.GetInfo<IItemInfo>(stack.itemId);

    /// <summary>Shows a cell for each slot of the inventory, followed by locked ones.</summary>
    protected void ShowBag(int lockedSlots = 0)
    {
        var size = InventoryManager.GetInventorySize();
        var cells = Bag.Resize(size + lockedSlots);
        for (var slot = 0; slot < cells.Count; slot++)
            if (slot >= size)
                cells[slot].SetBlocked();
            else if (InventoryManager.GetSlotItem(slot) is { } stack && InfoOf(stack) is { } item)
                cells[slot].SetData(stack.id, item, stack.stackSize, slot, this, InventoryManager.GetRarityColor(item.GetRarity()));
            else
                cells[slot].SetEmpty(slot, this);
        if (GetSelectedItem() is null)
            SelectedSlot = -1;
        else
            cells[SelectedSlot].SetSelected(true);
        OnSelectionChanged();
    }

    protected static T? FirstOf<T>(IEnumerable<SceneObject> elements, T? except = null) where T : Component =>
        elements.Select(element => element.Get<T>()).FirstOrDefault(found => found is not null && found != except);

    protected override void OnUpdate()
    {
        if (IsOpened && hasFocus)
            HandleKeys();
        if (!pressed || GetSelectedItem() is null)
        {
            heldFor = 0;
            return;
        }
        // Counts only a part of long frames, which may have begun before the tap and end long after it.
        heldFor += Math.Min(Engine.Clock.UnscaledDelta, LongTapTime / 5);
        if (heldFor < LongTapTime)
            return;
        pressed = false;
        OpenItemInfo();
    }

    private void HandleKeys()
    {
        var grid = Bag.SceneObject;
        // Tab may have led to another item than the selected one: to a stack, or to something that the player wears.
        var marked = GridKeys.FocusAround(grid)?.Get<ItemSlot>();
        var focused = marked?.SceneObject.Get<ItemUISlot>();
        if (GridKeys.Step(grid) is var step and not 0)
        {
            lastSelected = focused?.SlotIndex ?? lastSelected;
            Walk(lastSelected < 0 ? 1 : step);
        }
        else if (GridKeys.IsPressed(grid, Key.Enter))
            UseSelectedItem();
        else if (GridKeys.IsPressed(grid, Key.Delete) && (marked is null || focused is { IsBoxItem: false, Item: not null }))
        {
            if (focused is not null)
                SelectByKey(focused.SlotIndex);
            AskToDropSelectedItem();
        }
    }

    /// <summary>
    /// Selects the next slot in a direction that holds something. If there is none, and the search began at a slot that isn't selected,
    /// selects that one or, if it is empty, searches the other way.
    /// </summary>
    private void Walk(int step)
    {
        var next = Next(step);
        if (next < 0 && lastSelected != SelectedSlot)
            next = InventoryManager.GetSlotItem(lastSelected) is null ? Next(-Math.Sign(step)) : lastSelected;
        if (next < 0)
            return;
        SelectByKey(next);
        GridKeys.Reveal(Bag.Cells[next]);
    }

    private void SelectByKey(int slot)
    {
        SelectItem(slot);
        PointerUp();
    }

    /// <summary>Returns the next slot in a direction that holds something, or -1.</summary>
    private int Next(int step)
    {
        for (var slot = lastSelected + step; slot >= 0 && slot < InventoryManager.GetInventorySize(); slot += step)
            if (InventoryManager.GetSlotItem(slot) is not null)
                return slot;
        return -1;
    }

    private void OnInventory(OnInventoryItemEventParameters parameters)
    {
        if (IsOpened)
            Refresh();
    }
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Base of all screens that show the player's inventory. Lets him select, inspect, drag, split and throw away stacks.</summary>
public abstract class ItemGridPanel : BaseUIController, IItemUIController, IUsesItems
{
    private const string BurntFood = "Items/Consumables/BurntFood00";

    [Inject] protected readonly IInventoryManager InventoryManager = null!;
    [Inject] protected readonly IDatabaseManager DatabaseManager = null!;
    [Inject] protected readonly IPlayerManager PlayerManager = null!;
    [Inject] private readonly IItemInfoView itemInfoView = null!;
    [Inject] private readonly StackSplitPopup stackSplitPopup = null!;
    [Inject] private readonly IYesNoView yesNoView = null!;

    private readonly BagKeys keys;
    private readonly LongPress press = new();

    /// <summary>The cell from which the player drags a stack, with the stack's id and picture. Null if he drags none.</summary>
    private (ItemUISlot Cell, string Id, Transform Picture)? drag;
    private bool hasFocus;

    /// <summary>Whether the player is being asked if he wants to throw a stack away.</summary>
    private bool isAsking;

    protected ItemGridPanel() => keys = new(this);

    /// <summary>The cells for the slots of the player's inventory.</summary>
    protected abstract ItemGrid Bag { get; }

    protected int SelectedSlot { get; private set; } = -1;

    public InventoryItem? GetSelectedItem() => InventoryManager.GetSlotItem(SelectedSlot);

    public IItemInfo? GetSelectedItemInfo() => InfoOf(GetSelectedItem());

    public int GetSelectedSlot() => SelectedSlot;

    public void SelectItem(int slotIdx)
    {
        Bag.DeselectAll();
        SelectedSlot = keys.Start = slotIdx;
        press.Begin();
        Bag.Cells[slotIdx].SetSelected(true);
        OnSelectionChanged();
    }

    public void DeselectAll()
    {
        Bag.DeselectAll();
        SelectedSlot = keys.Start = -1;
        press.End();
        OnSelectionChanged();
    }

    public void PointerUp() => press.End();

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
        drag = (slot, slot.Id, itemTransform);
        press.End();
        if (itemInfoView.IsActive())
            itemInfoView.Close();
    }

    public Vector2 GetDraggingItemPosition() => drag is { Picture.Position: var place } ? new(place.X, place.Y) : default;

    public bool OnInventoryDragEnd()
    {
        // If a friend takes loot meanwhile, the dragged stack moves to another cell of the list, or is gone. A cut scene hides the screen.
        var dragged = drag is var (from, id, _) && from.SceneObject.GetAbove<ItemGrid>() is { IsActive: true } grid
            ? grid.Cells.FirstOrDefault(cell => cell.Id == id) : null;
        drag = null;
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
    public override void OnFocusLost()
    {
        (hasFocus, drag) = (false, null);
        press.End();
    }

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
            keys.Handle(Bag);
        if (press.Advance(Engine.Clock.UnscaledDelta))
            OpenItemInfo();
    }

    private void OnInventory(OnInventoryItemEventParameters parameters)
    {
        if (IsOpened)
            Refresh();
    }
}

using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A cell in a grid of items. Reports to the owner of the grid what the player does.</summary>
public sealed class ItemUISlot : Component, IPointerDown, IPointerUp, IPointerClick
{
    private static readonly Color blocked = new(0.4f, 0.4f, 0.4f, 0.5f);

    private IItemUIController? controller;

    /// <summary>Whether the stack was selected when the latest click on it began.</summary>
    private bool wasSelected;

    public ItemSlot Face { get; set; } = null!;

    /// <summary>Glows in the colour of the item's rarity.</summary>
    public Image Rarity { get; set; } = null!;

    /// <summary>The picture of the item, which the player can drag.</summary>
    public InventoryUIItem? Handle { get; set; }

    /// <summary>Id of the stack; empty without one.</summary>
    public string Id { get; private set; } = "";

    /// <summary>Index of the slot; -1 if the cell stands for none.</summary>
    public int SlotIndex { get; private set; } = -1;

    public IItemInfo? Item { get; private set; }

    /// <summary>Whether the cell shows an item in a box or on the ground, not in the player's inventory.</summary>
    public bool IsBoxItem { get; private set; }

    public IItemUIController? Controller => controller;

    /// <summary>Shows a stack that the player can select and drag. If it is being dragged already, the drag goes on.</summary>
    public void SetData(string id, IItemInfo item, int amount, int slotIndex, IItemUIController owner, Color rarity, bool isBoxItem = false)
    {
        if (Id != id)
            SetDraggable(false);
        Show(item, amount, rarity);
        (Id, SlotIndex, controller, IsBoxItem) = (id, slotIndex, owner, isBoxItem);
        SetDraggable(true);
    }

    /// <summary>Shows an item that the player can neither select nor drag.</summary>
    public void SetData(IItemInfo item, int amount, Color rarity)
    {
        SetDraggable(false);
        Show(item, amount, rarity);
    }

    public void SetEmpty(int slotIndex, IItemUIController? owner, bool isBoxItem = false)
    {
        SetDraggable(false);
        Clear();
        (SlotIndex, controller, IsBoxItem) = (slotIndex, owner, isBoxItem);
    }

    /// <summary>Shows a slot that the player has yet to unlock.</summary>
    public void SetBlocked()
    {
        SetEmpty(-1, null);
        Tint(blocked);
    }

    public void SetSelected(bool value) => Face.IsChosen = value;

    public void SetDraggable(bool value)
    {
        if (Handle is not null)
            Handle.Enabled = value;
    }

    public void OnPointerDown(Pointer pointer)
    {
        wasSelected = Face.IsChosen;
        if (controller is not null && !IsBoxItem && Item is not null)
            controller.SelectItem(SlotIndex);
    }

    public void OnPointerUp(Pointer pointer) => controller?.PointerUp();

    public void OnPointerClick(Pointer pointer)
    {
        // Enter clicks only once. The stacks in a box can't be selected first.
        var isUsedByKeys = (IsBoxItem || wasSelected) && Engine.Module<UserInterface>().KeyStop?.SceneObject == SceneObject;
        if (Item is not null && (pointer.Clicks == 2 || isUsedByKeys))
            (controller as IUsesItems)?.Use(this);
    }

    private void Show(IItemInfo item, int amount, Color rarity)
    {
        Clear();
        Item = item;
        Face.Show(Icons.Get(item.GetIcon()), amount);
        (Rarity.Color, Rarity.Enabled) = (rarity, item.GetRarity() != ItemRarity.Common);
    }

    private void Clear()
    {
        (Id, Item, SlotIndex, controller, IsBoxItem) = ("", null, -1, null, false);
        Face.Clear();
        Face.IsChosen = false;
        Rarity.Enabled = false;
        Tint(Color.White);
    }

    private void Tint(Color color)
    {
        if (SceneObject.Get<Image>() is { } back)
            back.Color = color;
    }
}

/// <summary>An owner of a grid in which a double click on an item does something, such as eating or equipping it.</summary>
public interface IUsesItems
{
    void Use(ItemUISlot slot);
}

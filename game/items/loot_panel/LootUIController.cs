/*
 * Runs the panel that shows the loot on the ground beside the player's bag, and moves items
 * between the two. Open stores a list of stacks, and Refresh draws it into the ground cells, which
 * are marked as box items to tell them from bag slots. Use, Drop and TakeEverything pass what is
 * picked up to Take, which asks the world inventory for it. OnLoot then replaces the list with
 * what lies nearby and redraws it, or closes the panel when nothing is left.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
[PostResolveDependency(typeof(IInventoryManager), typeof(IWorldInventoryManager))]
public sealed class LootUIController : ItemGridPanel, ILootUIController, IPostResolved
{
    [Inject] private readonly LootView view = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private List<LootItem> items = [];

    protected override ItemGrid Bag => view.Bag;

    public void PostResolved()
    {
        Listen();
        worldInventoryManager.AddListener<OnLootEvent>(OnLoot, EventContextType.Scene);
    }

    public void Open(IList<LootItem> items)
    {
        // Copies the list, so later changes to the caller's list don't affect the panel. It is set
        // before the view opens, so that the new stacks are in place by then.
        this.items = [.. items];
        view.Open();
        // The player may have scrolled down in another pile before.
        view.Ground.SceneObject.GetAbove<ScrollView>()?.Offset = default;
    }

    /// <summary>
    /// Hides the inherited member of this name and reports on the view, not on this component.
    /// </summary>
    public new bool IsActive() => view.IsActive();

    public void OpenCloseInventory()
    {
        if (view.IsActive())
            view.Close();
        else
            view.Open();
    }

    public void TakeEverything() => Take(items);

    public override void Use(ItemUISlot slot)
    {
        // A ground stack is picked up instead of being used. It is looked up by id, as it may be
        // gone since the cells were drawn.
        if (slot.IsBoxItem && worldInventoryManager.GetLoot(slot.Id) is { } stack)
            Take([stack]);
        else
            base.Use(slot);
    }

    protected override bool Drop(ItemUISlot dragged, IReadOnlyList<SceneObject> under)
    {
        // Only a drag between bag and ground is handled here. Without a target, or with one on the
        // same side, the result is false.
        if (FirstOf(under, except: dragged) is not { } target || target.IsBoxItem == dragged.IsBoxItem)
            return false;
        // Bag to ground drops the item; ground to bag takes the stack into the slot under the
        // pointer.
        if (!dragged.IsBoxItem && IsCanDrop())
            InventoryManager.DropInventoryItem(dragged.SlotIndex);
        else if (dragged.IsBoxItem && worldInventoryManager.GetLoot(dragged.Id) is { } stack)
            Take([stack], target.SlotIndex);
        // Also reached when the drop isn't allowed or the stack is gone; then nothing has moved.
        return true;
    }

    protected override void Refresh()
    {
        ShowBag();
        // One cell for each stack, so the index of a cell is also the index in items.
        var cells = view.Ground.Resize(items.Count);
        for (var i = 0; i < cells.Count; i++)
            if (items[i].itemInfo is { } item)
                cells[i].SetData(items[i].id, item, items[i].count, i, this, InventoryManager.GetRarityColor(item.GetRarity()),
                    isBoxItem: true);
            else
                cells[i].SetEmpty(i, this, isBoxItem: true);
    }

    protected override void OnSelectionChanged() => view.RefreshItemButtons(GetSelectedItem());

    protected override void Refuse(string key) => announcementsManager.ShowAnnouncement(localizationManager.Translate(key), Theme.LightRed);

    /// <summary>Closes the panel when the player has become a spirit, as spirits can't take anything.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (view.IsActive() && !IsCanDrop())
            view.Close();
    }

    /// <summary>Takes what fits into the bag, or tells the player that nothing does.</summary>
    private void Take(List<LootItem> stacks, int slot = -1)
    {
        // One stack with room for a single piece is enough to send the whole request. The slot -1
        // stands for no chosen slot, as only a drag names one.
        if (stacks.Exists(stack => stack.itemInfo is { } item && InventoryManager.IsCanAddToInventory(item.GetName(), 1)))
            worldInventoryManager.Take(stacks, slot);
        else
            Refuse("InventoryFull");
    }

    private void OnLoot(OnLootEventParameters parameters)
    {
        // A closed panel ignores the event, as there is nothing to redraw.
        if (!view.IsActive())
            return;
        items = worldInventoryManager.GetNearLoots();
        if (items.Count == 0)
            view.Close();
        else
            Refresh();
    }
}

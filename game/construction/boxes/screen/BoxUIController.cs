/*
 * Drives the screen on which the local player sorts items between a box and his bag. Clicks, drags
 * and buttons become a BoxMove, which the private Move hands to BoxExchange; the cells are redrawn
 * when OnBox hears of the new contents and calls Refresh. These steps share the record in box:
 * Open sets it, OnBox replaces it, and Close leaves it in place. PostResolved has to run before
 * the first move, as it creates the exchange.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

[Singleton]
[PostResolveDependency(typeof(IInventoryManager), typeof(IBoxManager), typeof(IBuildingManager))]
public sealed class BoxUIController : ItemGridPanel, IBoxUIController, IPostResolved
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly BoxView view = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private BoxExchange exchange = null!;
    /// <summary>
    /// Null until the first Open. Closing keeps it, so that OpenCloseInventory can show the same
    /// box again.
    /// </summary>
    private BoxInstance? box;

    protected override ItemGrid Bag => view.Bag;

    public void PostResolved()
    {
        // The exchange is made with new, so its injected fields stay null until the context fills
        // them. One instance serves all boxes, as each waiting move carries its own box.
        exchange = context.InjectDependenciesTo(new BoxExchange(() => Say("CHEST BUSY", view.Title.Transform.Position)));
        Listen();
        boxManager.AddListener<OnBoxEvent>(OnBox, EventContextType.Scene);
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
    }

    public void Open(BoxInstance box)
    {
        this.box = box;
        view.Open();
        // The player may have scrolled down in another box before.
        foreach (var grid in new[] { view.Box, view.Bag })
            grid.SceneObject.GetAbove<ScrollView>()?.Offset = default;
    }

    public new bool IsActive() => view.IsActive();

    public void Close()
    {
        // Both OnBox and OnBuilding can close the screen for the same box; the second call must
        // not open the common interface again.
        if (!view.IsActive())
            return;
        view.Close();
        commonGameUIController.Open();
    }

    public void OpenCloseInventory()
    {
        if (view.IsActive())
            Close();
        else if (box is not null)
            Open(box);
    }

    public bool CanBeUpgraded() => box?.CanBeUpgraded() == true;

    public bool UpgradeAvailable() => box?.UpgradeAvailable() == true;

    public int GetBoxSize() => box?.size ?? 0;

    /// <summary>
    /// Looks one level ahead: a box of level 2 yields the data of level 3, and without a box level
    /// 1 is asked for.
    /// </summary>
    public BoxLevelInfo GetBoxLevelInfo() => boxManager.GetBoxLevelInfo((box?.level ?? 0) + 1);

    public void UpgradeButtonClick()
    {
        if (!CanBeUpgraded() || !box!.Upgrade())
            return;
        view.UpgradeButton.NoteChange();
        analyticsManager.SendEvent(AnalyticsEventType.UpdateChestByGems);
    }

    public void AddSimilarItems() => Move(new(BoxMoveKind.PutInAlike));

    public void AddUpEverything() => Move(new(BoxMoveKind.PutInAll));

    public void TakeEverything() => TakeOut(new(BoxMoveKind.TakeOutAll));

    /// <summary>Moves the stack to the other side.</summary>
    public override void Use(ItemUISlot slot)
    {
        if (slot.IsBoxItem)
            TakeOut(new(BoxMoveKind.TakeOut, slot.SlotIndex));
        else
            UseSelectedItem();
    }

    /// <summary>
    /// Puts the stack into a chest. Nothing is eaten or worn here, as players who sort their things would do it by mistake.
    /// </summary>
    public override void UseSelectedItem()
    {
        // Other types give items out but take none from the bag; Drop keeps the same rule.
        if (box?.type == BoxType.Chest)
            Move(new(BoxMoveKind.PutIn, SelectedSlot));
    }

    protected override bool Drop(ItemUISlot dragged, IReadOnlyList<SceneObject> under)
    {
        if (FirstOf(under, except: dragged) is not { SlotIndex: >= 0 } target)
            return false;
        // Moves within the bag go straight to the inventory manager, as the host decides only on
        // boxes. The other cases become requests, and count as dropped even while they wait for an
        // earlier answer.
        switch (dragged.IsBoxItem, target.IsBoxItem)
        {
            case (false, false):
                InventoryManager.MoveItem(dragged.SlotIndex, target.SlotIndex);
                DeselectAll();
                return true;
            case (false, true): return box?.type == BoxType.Chest && Move(new(BoxMoveKind.PutIn, dragged.SlotIndex, target.SlotIndex));
            case (true, false): return Move(new(BoxMoveKind.TakeOut, dragged.SlotIndex, target.SlotIndex));
            default: return Move(new(BoxMoveKind.WithinBox, dragged.SlotIndex, target.SlotIndex));
        }
    }

    protected override void Refresh()
    {
        if (box is null)
            return;
        ShowBag();
        var cells = view.Box.Resize(box.size);
        // A lookup accepts two stacks in one slot, where a dictionary would throw. The first is
        // shown, the same one that BoxExchange plans with.
        var content = boxManager.GetBoxItems(box.id).ToLookup(item => item.slot);
        for (var slot = 0; slot < cells.Count; slot++)
            if (content[slot].FirstOrDefault() is { } stack && InfoOf(stack) is { } item)
                cells[slot].SetData(
                    stack.id, item, stack.stackSize, slot, this, InventoryManager.GetRarityColor(item.GetRarity()), isBoxItem: true);
            else
                cells[slot].SetEmpty(slot, this, isBoxItem: true);
        // The lookup counts taken slots, not items. With 10 cells and 10 taken slots there is
        // still room if one stack holds 5 of at most 20.
        var hasRoom = cells.Count > content.Count
            || content.Any(stacks => stacks.First() is var stack && InfoOf(stack) is { } item
                && stack.stackSize < InventoryManager.GetMaxStackSize(item));
        view.Show(box, hasRoom, cells.Count(cell => cell.Item is not null), Bag.Cells.Count(cell => cell.Item is not null));
    }

    protected override void OnSelectionChanged() => view.ShowSelection(GetSelectedItem(), IsCanDrop());

    protected override void Refuse(string key) => Say(key, Bag.Cells[SelectedSlot].Transform.Position);

    private void Say(string key, Vector3 place) =>
        announcementsManager.ShowAnnouncement(localizationManager.Translate(key), Theme.LightRed, place, false);

    private void TakeOut(BoxMove move)
    {
        // False may also mean that the box is empty, so the bag is checked before the player is
        // told that it is full. A move that merges into stacks of a full bag succeeds silently.
        if (!Move(move) && InventoryManager.IsInventoryFull())
            announcementsManager.ShowAnnouncement(localizationManager.Translate("InventoryFull"), Theme.LightRed);
    }

    private bool Move(BoxMove move) => box is not null && exchange.Move(box, move);

    private void OnBox(OnBoxEventParameters parameters)
    {
        if (!IsActive() || parameters.Id != box?.id)
            return;
        if (parameters.Action == BoxAction.Deleted || parameters.Box is null)
        {
            Close();
            return;
        }
        // A friend's click counts like one's own: nobody pays for the next size by accident.
        if (parameters.Box.level != box.level)
            view.UpgradeButton.NoteChange();
        // Replaced after the levels are compared, and before Refresh, which reads the id and size
        // from it.
        box = parameters.Box;
        Refresh();
    }

    private void OnBuilding(OnBuildEventParameters parameters)
    {
        // BoxObjects gives the building piece the id of its box as Guid, so the two can be
        // compared.
        if (IsActive() && parameters.Action == BuildAction.Destroyed && parameters.Guid == box?.id)
            Close();
    }
}

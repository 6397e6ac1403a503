using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Asks the player to select an entry in a panel, and then to press the button that uses it.</summary>
public abstract class PanelStep : PolledStep
{
    private const float Period = 0.25f;

    [Inject] protected readonly IInventoryManager InventoryManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;

    /// <summary>Tag of the entry to select.</summary>
    [SelectiveString("LootUnitItem", "CraftSchemes", "BuildingTypes")]
    public required string ElementType { get; init; }

    public TutorialPointerType PointerType { get; init; }

    /// <summary>Text key of the hint until the entry is selected.</summary>
    public string ChooseHintKey { get; init; } = "";

    /// <summary>Key of the agent on the button to press then.</summary>
    [SelectiveString("TutorialUIElements")]
    public required string ConfirmAgentKey { get; init; }

    public string ConfirmHintKey { get; init; } = "";

    /// <summary>
    /// The buttons on the way to the entry, for players who leave it too early. At most one of them is visible at a time.
    /// </summary>
    public required IReadOnlyList<PanelOpener> OpenedBy { get; init; }

    public override void StartProcess() => Poll(Period, Look);

    protected abstract bool IsDone();

    protected abstract bool IsChosen();

    /// <summary>The cell of the entry; null while it is not shown.</summary>
    protected abstract SceneObject? FindCell();

    /// <summary>Called periodically while the cell is shown, to give the player what he needs to press the button.</summary>
    protected virtual void Prepare() { }

    protected virtual void Chosen() { }

    /// <summary>
    /// Gives the player the components that he lacks, as he may have used them for something else. If the bag is full, other things are
    /// laid on the ground: the player can't do so himself, as the lesson has locked his bag.
    /// </summary>
    /// <param name="made">Tag of an item that the player makes of the components, which needs room too. Null if there is none.</param>
    protected void Supply(IReadOnlyCollection<CraftComponentInfo> parts, string? made = null)
    {
        var isFull = false;
        for (; !HasRoom(parts, made) && FindLeastNeeded(parts) is var slot and >= 0; isFull = true)
            InventoryManager.DropInventoryItem(slot);
        foreach (var part in parts)
            if (Lacking(part) is > 0 and var lacking)
                InventoryManager.AddToInventoryOrDropAsLoot(part.Item, lacking);
        if (isFull)
            announcementsManager.ShowAnnouncement(Localization.Translate("TUTORIAL FULL BAG"));
    }

    /// <summary>
    /// Tries out whether the bag can take the missing components and the item that is made of them. The item needs its own room, as nothing
    /// can be crafted with a full bag.
    /// </summary>
    private bool HasRoom(IReadOnlyCollection<CraftComponentInfo> parts, string? made)
    {
        var bag = InventoryManager.PlanSlots();
        foreach (var part in parts)
            if (Lacking(part) is > 0 and var lacking && bag.Add(part.Item.GetName(), lacking).Count < lacking)
                return false;
        return made is null || bag.Room(made) > 0;
    }

    /// <summary>
    /// Returns the last slot whose stack the player can do without. If he needs all of them, returns the last one: its contents are given
    /// back onto another stack. Returns -1 if the bag is empty.
    /// </summary>
    private int FindLeastNeeded(IReadOnlyCollection<CraftComponentInfo> parts)
    {
        var last = -1;
        for (var slot = InventoryManager.GetInventorySize() - 1; slot >= 0; slot--)
            if (InventoryManager.GetSlotItem(slot) is { } stack)
            {
                var needed = parts.FirstOrDefault(part => part.Item.GetName() == stack.itemId).NeededAmount;
                if (InventoryManager.GetItemInventoryCount(stack.itemId) - stack.stackSize >= needed)
                    return slot;
                last = Math.Max(last, slot);
            }
        return last;
    }

    private int Lacking(CraftComponentInfo part) => part.NeededAmount - InventoryManager.GetItemInventoryCount(part.Item);

    private void Look()
    {
        if (IsDone())
        {
            Overlay.ToggleDescription(false);
            Complete();
            return;
        }
        if (FindCell() is not { } cell)
        {
            PointBack(OpenedBy);
            return;
        }
        Prepare();
        if (!IsChosen())
        {
            PointAt(cell, PointerType);
            Hint(ChooseHintKey);
            return;
        }
        Chosen();
        if (Tutorial.FindAgent(ConfirmAgentKey) is not { } confirm)
            return;
        PointAt(confirm.RectTransform.SceneObject, TutorialPointerType.ApplyInventoryItem);
        Hint(ConfirmHintKey);
    }
}

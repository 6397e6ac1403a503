using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Asks the player to select an entry in a panel, and then to press the button that uses it.</summary>
public abstract class PanelStep : PolledStep
{
    private const float Period = 0.25f;

    /// <summary>Tag of the entry to select.</summary>
    public required string ElementType { get; init; }

    public TutorialPointerType PointerType { get; init; }

    /// <summary>Text key of the hint until the entry is selected.</summary>
    public string ChooseHintKey { get; init; } = "";

    /// <summary>Key of the agent on the button to press then.</summary>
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

    /// <summary>Gives the player the components that he lacks. He may have used them for something else.</summary>
    protected static void Supply(IInventoryManager inventory, IReadOnlyCollection<CraftComponentInfo> parts)
    {
        foreach (var part in parts)
            if (part.NeededAmount - inventory.GetItemInventoryCount(part.Item) is > 0 and var lacking
                && MakeRoom(inventory, part.Item.GetName(), lacking, parts))
                inventory.AddToInventoryOrDropAsLoot((IItemInfo)part.Item, lacking);
    }

    /// <summary>
    /// Lays other items on the ground until the bag has room. The player can't do so himself, as the lesson has locked his bag.
    /// </summary>
    /// <param name="kept">Components that stay in the bag.</param>
    /// <returns>Whether the bag has room now.</returns>
    protected static bool MakeRoom(IInventoryManager inventory, string item, int amount, IReadOnlyCollection<CraftComponentInfo> kept)
    {
        for (var slot = inventory.GetInventorySize() - 1; slot >= 0 && !inventory.IsCanAddToInventory(item, amount); slot--)
            if (inventory.GetSlotItem(slot) is { } stack && kept.All(part => part.Item.GetName() != stack.itemId))
                inventory.DropInventoryItem(slot);
        return inventory.IsCanAddToInventory(item, amount);
    }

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

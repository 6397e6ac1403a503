using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Has the player choose one thing of a panel and then press what acts on it.</summary>
public abstract class PanelStep : PolledStep
{
    private const float Period = 0.25f;

    /// <summary>Tag of what has to be chosen.</summary>
    public required string ElementType { get; init; }

    public TutorialPointerType PointerType { get; init; }

    /// <summary>Text key of what is said while it is not chosen yet.</summary>
    public string ChooseHintKey { get; init; } = "";

    /// <summary>Agent on the button that comes then; none where choosing is all.</summary>
    public string ConfirmAgentKey { get; init; } = TutorialScenarioElement.NoAgent;

    public string ConfirmHintKey { get; init; } = "";

    /// <summary>The way back for whoever leaves the panel too early.</summary>
    public required PanelOpener OpenedBy { get; init; }

    public override void StartProcess() => Poll(Period, Look);

    protected abstract bool IsDone();

    protected abstract bool IsChosen();

    /// <summary>The cell that shows it; none while the panel is closed.</summary>
    protected abstract SceneObject? FindCell();

    /// <summary>Called each time the cell is there and not chosen.</summary>
    protected virtual void Prepare() { }

    protected virtual void Chosen() { }

    /// <summary>Gives the player what he lacks of it.</summary>
    protected static void Supply(IInventoryManager inventory, IEnumerable<CraftComponentInfo> parts)
    {
        foreach (var part in parts)
            if (part.NeededAmount - inventory.GetItemInventoryCount(part.Item) is > 0 and var lacking)
                inventory.AddToInventoryOrDropAsLoot((IItemInfo)part.Item, lacking);
    }

    private void Look()
    {
        if (IsDone())
        {
            Overlay.ToggleDescription(false);
            Complete();
        }
        else if (FindCell() is not { } cell)
            PointBack(OpenedBy);
        else if (!IsChosen())
        {
            Prepare();
            PointAt(cell, PointerType);
            Hint(ChooseHintKey);
        }
        else
        {
            Chosen();
            if (Tutorial.FindAgent(ConfirmAgentKey) is not { } confirm)
                return;
            PointAt(confirm.RectTransform.SceneObject, TutorialPointerType.ApplyInventoryItem);
            Hint(ConfirmHintKey);
        }
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>
/// Asks the player to select an item in his inventory and equip it. Goes back if he has lost the item, for example by dying.
/// </summary>
public sealed class ChangeInventoryElementStep : PanelStep
{
    private const string TapToSpear = "EVENT18", ApplySpear = "EVENT19";

    [Inject] private readonly IInventoryUIController inventory = null!;

    private ItemUISlot? held;

    public override void ProcessUpdate()
    {
        if (InventoryManager.GetItemInventoryCount(ElementType) > 0 || InventoryManager.IsItemEquipped(ElementType))
            base.ProcessUpdate();
        else
        {
            // The bag covers the button that the player needs next.
            inventory.Close();
            Tutorial.GoBack();
        }
    }

    public override void StopProcess()
    {
        base.StopProcess();
        Hold(null);
    }

    protected override bool IsDone()
    {
        if (!InventoryManager.IsItemEquipped(ElementType))
            return false;
        Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, ApplySpear);
        return true;
    }

    protected override bool IsChosen() => inventory.GetSlotItemName(out var selected) is not null && selected == ElementType;

    protected override SceneObject? FindCell()
    {
        var cell = inventory.IsActive() ? inventory.GetSlots().FirstOrDefault(slot => slot.Item?.GetName() == ElementType) : null;
        Hold(cell);
        return cell?.SceneObject;
    }

    protected override void Chosen() => Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, TapToSpear);

    /// <summary>Keeps the player from dragging the item that the overlay points at.</summary>
    private void Hold(ItemUISlot? cell)
    {
        if (held == cell)
            return;
        if (held.IsAlive())
            held.SetDraggable(true);
        held = cell;
        cell?.SetDraggable(false);
    }
}

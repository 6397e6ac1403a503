using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Asks the player to select a recipe and craft it.</summary>
public sealed class CraftTutorialElementStep : PanelStep
{
    private const string ChangeSpear = "EVENT14", CreateScheme = "EVENT15";

    [Inject] private readonly ICraftUIController craft = null!;

    /// <summary>Tag of the item that the recipe makes.</summary>
    [SelectiveString("WeaponTypes")]
    public required string CraftedWeaponType { get; init; }

    protected override bool IsDone()
    {
        if (InventoryManager.GetItemInventoryCount(CraftedWeaponType) == 0 && !InventoryManager.IsItemEquipped(CraftedWeaponType))
            return false;
        Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, CreateScheme);
        return true;
    }

    protected override bool IsChosen() => craft.GetCurrentElementName() == ElementType;

    protected override SceneObject? FindCell() => craft.IsActive() ? FindSlot()?.SceneObject : null;

    protected override void Prepare() => Supply(FindSlot()!.Scheme!.GetNeededParts(), CraftedWeaponType);

    protected override void Chosen() => Tutorial.SendAnalyticsEvent(AnalyticsEventType.TutorialEvent, ChangeSpear);

    private CraftUISlot? FindSlot() => craft.GetCraftSlots().FirstOrDefault(cell => cell.Scheme?.GetName() == ElementType);
}

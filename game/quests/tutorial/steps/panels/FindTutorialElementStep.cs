using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>
/// Asks the player to select a building plan and begin to place the building. Teaches him the plan and gives him the resources, if
/// necessary.
/// </summary>
public sealed class FindTutorialElementStep : PanelStep
{
    [Inject] private readonly IBuildingUIController buildings = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildApplyView placement = null!;

    protected override bool IsDone() => placement.GetTemporaryBuildingName() == ElementType;

    protected override bool IsChosen() => buildings.GetCurrentElementName() == ElementType;

    protected override SceneObject? FindCell() => buildings.IsOpen()
        ? buildings.GetBuildingsSlots().FirstOrDefault(slot => slot.GetBuildingInfo()?.GetName() == ElementType)?.SceneObject
        : null;

    protected override void Prepare()
    {
        if (!buildingManager.IsSchemeUnlocked(ElementType))
            buildingManager.UnlockScheme(ElementType);
        Supply(buildingManager.GetAllBuildings().First(building => building.GetName() == ElementType).GetNeededResources());
    }
}

using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.UiBoundaryPillar;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Adds all screens for building.</summary>
public static class ConstructionScreens
{
    /// <summary>Adds the controllers of the building screens to any object of the scene.</summary>
    public static ObjectBuilder ConstructionControllers(this ObjectBuilder beans) => beans
        .With<BuildApplyUIController>().With<BuildingUIController>(menu => menu.Cell = BuildScreen.Cell).With<BoundaryPillarUIController>();

    public static ObjectBuilder ConstructionViews(this ObjectBuilder canvas) => canvas
        .Element("Plans", BuildScreen.Build)
        .Element("Placing", PlacingScreen.Build)
        .Element("Village", PostScreen.Build);
}

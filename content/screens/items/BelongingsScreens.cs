using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>All screens for what the player has and makes.</summary>
public static class BelongingsScreens
{
    /// <summary>Adds the deciding halves to any object of the scene.</summary>
    public static ObjectBuilder BelongingsControllers(this ObjectBuilder beans) => beans
        .With<InventoryUIController>().With<LootUIController>().With<CraftUIController>().With<BoxUIController>();

    /// <summary>Adds the screens to a canvas, the later ones above the earlier.</summary>
    public static ObjectBuilder BelongingsViews(this ObjectBuilder canvas) => canvas
        .Element("Inventory", InventoryScreen.Build)
        .Element("Crafting", CraftScreens.BuildByHand)
        .Element("Workbench", CraftScreens.BuildAtWorkbench)
        .Element("Box", BoxScreen.Build)
        .Element("Tabs", ItemPopups.BuildTabs)
        .Element("Loot", LootScreen.Build)
        .Element("How many", ItemPopups.BuildAmount)
        .Element("Item", ItemPopups.BuildInfo);
}

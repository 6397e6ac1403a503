using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Adds all screens for what the player carries and makes.</summary>
public static class BelongingsScreens
{
    /// <summary>Adds the controllers of these screens to any object of the scene.</summary>
    public static ObjectBuilder BelongingsControllers(this ObjectBuilder beans) => beans
        .With<InventoryUIController>().With<LootUIController>().With<CraftUIController>().With<BoxUIController>();

    /// <summary>Adds the screens to a canvas. Later ones lie above earlier ones.</summary>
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

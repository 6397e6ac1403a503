/*
 * Shows the costs of a building as lines of held and needed items, one for each component.
 * BuildView calls Show with the costs of the selected plan, and the list reuses its lines from
 * plan to plan, making new ones from the template only when there are too few.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A line with one item that a building costs, how many the player has, and how many are needed.</summary>
public sealed class BuildingCostLine : Component
{
    public Image Icon { get; set; } = null!;

    /// <summary>Null where there is no room for a name.</summary>
    public Label? Name { get; set; }

    public Label Amount { get; set; } = null!;

    public Color Enough { get; set; }

    public Color Lacking { get; set; }
}

public sealed class BuildingCostList : Component, ISubBean
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>
    /// Only grows. Its order is that of the needed components, so line i shows component i.
    /// </summary>
    private readonly List<BuildingCostLine> lines = [];

    public Template Line { get; set; } = null!;

    public void Show(IReadOnlyList<CraftComponentInfo> needed)
    {
        while (lines.Count < needed.Count)
            lines.Add(Line.Instantiate(SceneObject).Get<BuildingCostLine>()!);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].SceneObject.SetActive(i < needed.Count);
            if (i >= needed.Count)
                continue;
            var (item, amount) = needed[i];
            var held = inventoryManager.GetItemInventoryCount(item.GetName());
            lines[i].Icon.Sprite = Icons.Get(item.GetIcon());
            lines[i].Amount.Text = string.Create(CultureInfo.InvariantCulture, $"{held}/{amount}");
            // Holding exactly the needed amount is enough: 5/5 gets the Enough colour, 4/5 the
            // Lacking one.
            lines[i].Amount.Color = held < amount ? lines[i].Lacking : lines[i].Enough;
            if (lines[i].Name is { } name)
                name.Text = localizationManager.Translate(item.GetTitle());
        }
    }
}

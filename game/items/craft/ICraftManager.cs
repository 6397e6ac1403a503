using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Recipes, those that were learned, and crafting by hand.</summary>
public interface ICraftManager : IPostResolved
{
    /// <summary>Tags of the recipes that make the item, or null when there are none.</summary>
    IReadOnlySet<string>? CraftedBySchemes(string itemName);
}

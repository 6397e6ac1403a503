using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Items;

/// <summary>The definition of an item that players can carry.</summary>
public interface IItemInfo : IInfo, IQuestedInfo
{
    /// <summary>Text key of the description.</summary>
    string GetDescription();

    /// <summary>Short name in analytics.</summary>
    string GetCode();

    int GetMaxStackSize();

    /// <summary>Template of the object that shows the item on the ground.</summary>
    string GetLootPrefab();

    /// <summary>Tags of the stat modifiers that apply while the item is worn or held.</summary>
    IReadOnlyList<string> GetStatModifiers();

    ItemRarity GetRarity();

    /// <summary>Value of a single item.</summary>
    float GetCost();
}

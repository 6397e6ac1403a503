using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Items;

/// <summary>Everything that can be carried, as it was authored.</summary>
public interface IItemInfo : IInfo, IQuestedInfo
{
    /// <summary>Text key of the description.</summary>
    string GetDescription();

    /// <summary>Short name in analytics.</summary>
    string GetCode();

    int GetMaxStackSize();

    /// <summary>Template of what lies on the ground.</summary>
    string GetLootPrefab();

    /// <summary>The stat modifiers it applies while worn or held.</summary>
    IReadOnlyList<string> GetStatModifiers();

    ItemRarity GetRarity();

    /// <summary>What one of it is worth.</summary>
    float GetCost();
}

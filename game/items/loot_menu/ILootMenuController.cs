using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The short list of what lies within reach.</summary>
public interface ILootMenuController : IBean
{
    /// <summary>Offers something or withdraws it. Only the same record withdraws it again.</summary>
    void ShowLootMenu(bool show, LootOptionData option);

    void ShowLootMenu(bool show, IEnumerable<LootOptionData> options);
}

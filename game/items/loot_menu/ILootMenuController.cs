using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The short menu of the items that the player can pick up.</summary>
public interface ILootMenuController : IBean
{
    /// <summary>Adds an option to the menu, or removes it. An option is removed only by the same object that was added.</summary>
    void ShowLootMenu(bool show, LootOptionData option);

    void ShowLootMenu(bool show, IEnumerable<LootOptionData> options);
}

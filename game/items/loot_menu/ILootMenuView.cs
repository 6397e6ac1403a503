using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The buttons for items that the player can pick up.</summary>
public interface ILootMenuView : IView
{
    /// <summary>Replaces all buttons by the given options, in this order.</summary>
    void SetLootOptions(IList<LootOptionData> options);

    IReadOnlyDictionary<Button, LootOptionData> GetData();
}

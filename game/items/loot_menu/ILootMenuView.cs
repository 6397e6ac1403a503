using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The buttons for what lies within reach.</summary>
public interface ILootMenuView : IView
{
    /// <summary>Shows these and no others, in this order.</summary>
    void SetLootOptions(IList<LootOptionData> options);

    IReadOnlyDictionary<Button, LootOptionData> GetData();
}

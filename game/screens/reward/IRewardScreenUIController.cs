using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>Shows the player what he has just received.</summary>
public interface IRewardScreenUIController : IUIController, IPostResolved
{
    /// <summary>
    /// Shows the rewards of a quest. Call it before they are put into the bag, as the screen tells whether there is room for them.
    /// </summary>
    void ShowQuestRewards(ICollection<RewardUnit> rewards);

    /// <summary>Shows what the player has bought. His own figure wears or plays it.</summary>
    void ShowRewardsFromProduct(IAPProduct product);
}

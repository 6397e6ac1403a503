using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>Shows the player what he has just received.</summary>
public interface IRewardScreenUIController : IUIController, IPostResolved
{
    /// <summary>Before they are in the bag: the screen tells whether they find room there.</summary>
    void ShowQuestRewards(ICollection<RewardUnit> rewards);

    /// <summary>The player wears or plays what he has bought.</summary>
    void ShowRewardsFromProduct(IAPProduct product);
}

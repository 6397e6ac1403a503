using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

[Singleton]
public sealed class RewardScreenUIController : BaseUIController, IRewardScreenUIController
{
    [Inject] private readonly IRewardScreenView view = null!;

    public void PostResolved() { }

    public void ShowQuestRewards(ICollection<RewardUnit> rewards)
    {
        view.SetupSlots(rewards);
        view.Open();
    }

    public void ShowRewardsFromProduct(IAPProduct product)
    {
        view.SetupSlots([product]);
        view.Open();
    }
}

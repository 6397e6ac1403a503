using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

public interface IRewardScreenView : IView
{
    /// <summary>Replaces the cells by those for new rewards, and starts the animation anew.</summary>
    void SetupSlots(ICollection<RewardUnit> rewardUnits);

    /// <inheritdoc cref="SetupSlots(ICollection{RewardUnit})"/>
    void SetupSlots(List<IAPProduct> products);

    void ClosePanel();
}

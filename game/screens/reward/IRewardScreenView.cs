using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

public interface IRewardScreenView : IView
{
    /// <summary>Puts new cells in the place of those before, and begins anew.</summary>
    void SetupSlots(ICollection<RewardUnit> rewardUnits);

    /// <inheritdoc cref="SetupSlots(ICollection{RewardUnit})"/>
    void SetupSlots(List<IAPProduct> products);

    void ClosePanel();
}

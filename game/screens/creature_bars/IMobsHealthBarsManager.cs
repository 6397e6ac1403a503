using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Names and health over the wild creatures nearby.</summary>
public interface IMobsHealthBarsManager : IPostResolved
{
    /// <summary>Once for each creature, when it is set up.</summary>
    void ShowMobHealthBar(MobBase mobInstance);

    /// <summary>Called by the bar itself.</summary>
    void RemoveMobHealthBar(MobHealthBar healthBar);
}

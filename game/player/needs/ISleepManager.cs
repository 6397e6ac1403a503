using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Buildings;

/// <summary>How tired the local player is, his sleep, and his walks through the spirit world from a bed.</summary>
public interface ISleepManager : IBean
{
    void SaveFatigueState();

    void ResetFatigue();

    void ApplyRestedBuff();

    /// <param name="goToNav">Walks the spirit world instead of sleeping.</param>
    void StartSleeping(IBed bed, bool goToNav);

    /// <param name="freeBed">False when somebody else has taken the bed.</param>
    void EndSleeping(bool freeBed);

    bool IsLocalPlayerSleeping();

    /// <summary>0 to 1.</summary>
    float GetSleepProgress();

    bool IsNavWalking();

    int GetCurrentComfort();
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Buildings;

/// <summary>Manages the local player's fatigue, his sleep, and his walks through the spirit world from a bed.</summary>
public interface ISleepManager : IBean
{
    /// <summary>Whether the player is so tired that it has an effect.</summary>
    bool IsTired { get; }

    void SaveFatigueState();

    void ResetFatigue();

    void ApplyRestedBuff();

    /// <param name="goToNav">Whether the player walks through the spirit world instead of sleeping.</param>
    void StartSleeping(IBed bed, bool goToNav);

    /// <param name="freeBed">Whether the bed becomes free. False if another player has taken it.</param>
    void EndSleeping(bool freeBed);

    bool IsLocalPlayerSleeping();

    /// <summary>Whether the local player uses this bed. The other players may not know it yet.</summary>
    bool IsUsing(IBed bed);

    /// <summary>The share of the sleep that is over, 0 to 1.</summary>
    float GetSleepProgress();

    bool IsNavWalking();

    int GetCurrentComfort();
}

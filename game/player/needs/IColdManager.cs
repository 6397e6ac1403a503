using Drelan.Bindwell.Core;

/// <summary>The local player's body warmth: 36.6 is well, 37 the most.</summary>
public interface IColdManager : IBean
{
    void SaveWarmnessState();

    float GetPlayerWarmness();

    void ResetPlayerWarmness();
}

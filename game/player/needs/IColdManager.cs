using Drelan.Bindwell.Core;

/// <summary>The local player's body temperature, in degrees. 36.6 is normal and 37 the maximum.</summary>
public interface IColdManager : IBean
{
    void SaveWarmnessState();

    float GetPlayerWarmness();

    void ResetPlayerWarmness();
}

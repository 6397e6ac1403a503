using Drelan.Bindwell.Core;

/// <summary>The food effects that are active on the local player, and how many there may be at once.</summary>
public interface IFoodManager : IBean
{
    int GetActiveFoodEffectsCount();

    int GetMaxFoodEffectsCount();

    /// <summary>Starts the effect of a food at its full length. If there is no room for it, the oldest food effect ends.</summary>
    bool ApplyFoodEffect(string effectName, string byItem);

    void SaveFoodState();
}

using Drelan.Bindwell.Core;

/// <summary>How many foods work on the local player at once, and which.</summary>
public interface IFoodManager : IBean
{
    int GetActiveFoodEffectsCount();

    int GetMaxFoodEffectsCount();

    /// <summary>Starts the effect of a food at its full length; the oldest one ends when there is no room.</summary>
    bool ApplyFoodEffect(string effectName, string byItem);

    void SaveFoodState();
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>The effects that are active on the local player.</summary>
public interface IEffectsManager : IBean, IEventController<OnEffectEvent, OnEffectEventParameters>
{
    bool IsEffectActive(string effectType);

    /// <summary>Starts an effect, or prolongs it if it is active already.</summary>
    /// <param name="length">Seconds; 0 takes the effect's own length.</param>
    /// <param name="byItem">Tag of the item that causes the effect, if any.</param>
    bool ApplyEffect(string effectType, float length = 0, string? byItem = null);

    bool RemoveEffect(string effectType);

    /// <summary>Prolongs a timed effect by a number of seconds.</summary>
    void IncreaseEffectLength(string effectType, float additionalLength);

    void SaveEffectsState();

    /// <summary>Forgets all active effects, without removing their stat modifiers.</summary>
    void ResetEffectsState();

    /// <summary>Seconds until a timed effect ends. 0 for effects that are endless or not active.</summary>
    float GetCurrentEffectLength(string effectType);

    IEffectInfo? GetEffectByName(string effectType);

    /// <summary>
    /// Raises the events for the effects that were loaded from the last session, for listeners that were added after loading.
    /// </summary>
    void SendLoadedEffectsEvents();

    List<string> GetActiveEffects();

    List<string> GetActiveFoodEffects();

    /// <summary>Ends all effects that don't outlast death.</summary>
    void OnPlayerDeath();
}

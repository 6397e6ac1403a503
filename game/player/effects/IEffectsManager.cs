using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>What is working on the local player.</summary>
public interface IEffectsManager : IBean, IEventController<OnEffectEvent, OnEffectEventParameters>
{
    bool IsEffectActive(string effectType);

    /// <summary>Starts the effect, or prolongs it when it is at work.</summary>
    /// <param name="length">Seconds; 0 takes the effect's own length.</param>
    /// <param name="byItem">The item it comes from, if any.</param>
    bool ApplyEffect(string effectType, float length = 0, string? byItem = null);

    bool RemoveEffect(string effectType);

    /// <summary>Prolongs a timed effect by that many seconds.</summary>
    void IncreaseEffectLength(string effectType, float additionalLength);

    void SaveEffectsState();

    /// <summary>Forgets which effects are at work, without taking back what they changed.</summary>
    void ResetEffectsState();

    /// <summary>Seconds left of a timed effect; 0 for all others.</summary>
    float GetCurrentEffectLength(string effectType);

    IEffectInfo? GetEffectByName(string effectType);

    /// <summary>Announces those brought along from the last game, for whoever started listening late.</summary>
    void SendLoadedEffectsEvents();

    List<string> GetActiveEffects();

    List<string> GetActiveFoodEffects();

    /// <summary>Ends all effects that don't outlast death.</summary>
    void OnPlayerDeath();
}

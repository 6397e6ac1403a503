using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

public enum ColdAction
{
    EffectApplied = 0,
    EffectCancelled = 1,
    Death = 2,
}

/// <summary>Raised when an effect of the cold begins or ends.</summary>
public abstract class OnColdnessEvent : BaseEvent;

/// <param name="WarmnessValue">The threshold that was crossed.</param>
public readonly record struct OnColdnessEventParameters(string Effect, float WarmnessValue, ColdAction Action);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

public enum FatigueAction
{
    EffectApplied = 0,
    EffectCancelled = 1,
    Death = 2,
}

/// <summary>Raised when an effect of fatigue begins or ends.</summary>
public abstract class OnFatigueEvent : BaseEvent;

/// <param name="FatigueValue">The threshold that was crossed.</param>
public readonly record struct OnFatigueEventParameters(string Effect, float FatigueValue, FatigueAction Action);

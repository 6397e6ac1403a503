using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

public enum FatigueAction
{
    EffectApplied = 0,
    EffectCancelled = 1,
    Death = 2,
}

/// <summary>Told when the player gets more tired, or less.</summary>
public abstract class OnFatigueEvent : BaseEvent;

/// <param name="FatigueValue">The threshold that was crossed.</param>
public readonly record struct OnFatigueEventParameters(string Effect, float FatigueValue, FatigueAction Action);

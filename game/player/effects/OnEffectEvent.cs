using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Effects;

public enum EffectAction
{
    Applied = 0,
    Refreshed = 1,
    Ticked = 2,
    Cancelled = 3,
    Ended = 4,
}

/// <summary>Told of every change of the local player's effects.</summary>
public abstract class OnEffectEvent : BaseEvent;

/// <param name="ForcedIconItem">The item whose icon the effect is shown with, if it came from one.</param>
public readonly record struct OnEffectEventParameters(string Effect, string? ForcedIconItem, EffectAction Action);

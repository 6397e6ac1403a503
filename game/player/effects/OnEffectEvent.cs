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

/// <summary>Raised for every change of the local player's effects.</summary>
public abstract class OnEffectEvent : BaseEvent;

/// <param name="ForcedIconItem">Tag of the item whose icon is shown for the effect. Null for the effect's own icon.</param>
public readonly record struct OnEffectEventParameters(string Effect, string? ForcedIconItem, EffectAction Action);

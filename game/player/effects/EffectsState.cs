namespace Drelan.Kesh.Mission.Effects;

/// <summary>A timed effect that is active.</summary>
public sealed class EffectSaveableData
{
    /// <summary>Seconds until the effect ends.</summary>
    public float currLength;

    /// <summary>Tag of the item that caused the effect, if any.</summary>
    public string? appliedByItem;
}

/// <summary>A set of active effects. Each of them is either timed or endless.</summary>
public sealed class EffectsState
{
    /// <summary>From the oldest to the newest. The oldest one has to make room for others, also after loading.</summary>
    public OrderedDictionary<string, EffectSaveableData> timedEffects = [];

    public List<string> staticEffects = [];

    public EffectsState()
    {
    }

    /// <summary>Copies the lists; the records of the timed effects stay shared.</summary>
    public EffectsState(EffectsState other)
    {
        timedEffects = new(other.timedEffects);
        staticEffects = [.. other.staticEffects];
    }
}

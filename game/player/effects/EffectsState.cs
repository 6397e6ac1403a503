namespace Drelan.Kesh.Mission.Effects;

/// <summary>A timed effect at work.</summary>
public sealed class EffectSaveableData
{
    /// <summary>Seconds left.</summary>
    public float currLength;

    /// <summary>The item it came from, if any.</summary>
    public string? appliedByItem;
}

/// <summary>Effects at work. Each is either timed or endless.</summary>
public sealed class EffectsState
{
    /// <summary>The oldest first: it makes room for others, also in the next game.</summary>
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

namespace Drelan.Kesh.Mission.Effects;

/// <summary>One of the two sets of active effects: those that are saved and those that aren't.</summary>
internal sealed class ActiveEffects(EffectsState state)
{
    // Effects that have run out. They are collected first, as ending one may start others, which would break the loop over the active ones.
    private readonly List<string> ended = [];

    public EffectsState State { get; private set; } = state;

    public bool Contains(string effect) => State.timedEffects.ContainsKey(effect) || State.staticEffects.Contains(effect);

    public void Replace(EffectsState other) => State = other;

    public bool Remove(string effect) => State.timedEffects.Remove(effect) || State.staticEffects.Remove(effect);

    /// <summary>
    /// Reduces the remaining time of all effects and returns those that have run out. The next call reuses the returned list.
    /// </summary>
    public IReadOnlyList<string> CountDown(float seconds)
    {
        ended.Clear();
        foreach (var (effect, data) in State.timedEffects)
            if ((data.currLength -= seconds) <= 0)
                ended.Add(effect);
        return ended;
    }
}

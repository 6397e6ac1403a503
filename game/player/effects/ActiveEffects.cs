namespace Drelan.Kesh.Mission.Effects;

/// <summary>One of the two sets of effects at work: those that are saved and those that are not.</summary>
internal sealed class ActiveEffects(EffectsState state)
{
    // Walked over each frame while effects may end and begin others.
    private readonly List<string> ended = [];

    public EffectsState State { get; private set; } = state;

    public bool Contains(string effect) => State.timedEffects.ContainsKey(effect) || State.staticEffects.Contains(effect);

    public void Replace(EffectsState other) => State = other;

    public bool Remove(string effect) => State.timedEffects.Remove(effect) || State.staticEffects.Remove(effect);

    /// <summary>Lets time pass and returns those whose time is up. The list is good until the next call.</summary>
    public IReadOnlyList<string> CountDown(float seconds)
    {
        ended.Clear();
        foreach (var (effect, data) in State.timedEffects)
            if ((data.currLength -= seconds) <= 0)
                ended.Add(effect);
        return ended;
    }
}

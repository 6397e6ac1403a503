namespace Drelan.Engine;

/// <summary>A set of states, one of which is active at a time, and the part of the pose that they move.</summary>
public sealed class AnimatorLayer
{
    private readonly List<AnimatorState> states = [];
    private readonly List<AnimatorRule> rules = [];

    internal AnimatorLayer(string name, float weight, ReadOnlySpan<(int First, int Count)> channels)
    {
        (Name, Weight) = (name, weight);
        Mask = new float[Pose.Count];
        if (channels.IsEmpty)
            Array.Fill(Mask, 1);
        foreach (var (first, count) in channels)
            Mask.AsSpan(first, count).Fill(1);
    }

    public string Name { get; }

    public float Weight { get; }

    public IReadOnlyList<AnimatorState> States => states;

    internal float[] Mask { get; }

    internal List<AnimatorRule> Rules => rules;

    internal void Add(AnimatorState state) => states.Add(state);

    internal void Add(AnimatorRule rule) => rules.Add(rule);

    internal AnimatorState State(string name) => Find(AnimatorGraph.Id(name))
        ?? throw new ArgumentException($"Layer {Name} has no state \"{name}\". Name states before rules.");

    internal AnimatorState? Find(int id)
    {
        foreach (var state in states)
            if (state.Is(id))
                return state;
        return null;
    }
}

/// <summary>One state of a layer: a clip and how it is played.</summary>
public sealed class AnimatorState
{
    internal AnimatorState(string layer, string name)
    {
        Path = $"{layer}.{name}";
        Name = name[(name.LastIndexOf('.') + 1)..];
        Id = AnimatorGraph.Id(Path);
        NameId = AnimatorGraph.Id(Name);
    }

    public string Name { get; }

    /// <summary>Layer, groups and name of the state, as in "TopBody.Attack.Attack0".</summary>
    public string Path { get; }

    /// <summary>The <see cref="AnimatorGraph.Id"/> of the path.</summary>
    public int Id { get; }

    public string Tag { get; init; } = "";

    internal int NameId { get; }

    internal string? Clip { get; init; }

    internal bool IsEmpty => Clip == "";

    internal int Amount { get; init; }

    internal int Side { get; init; }

    internal int Speed { get; init; }

    internal float Rate { get; init; }

    internal bool IsFinal { get; init; }

    internal StateBehaviour? Behaviour { get; init; }

    /// <summary>Whether the id is that of this state's name or path.</summary>
    public bool Is(int id) => id == Id || id == NameId;

    public override string ToString() => Path;
}

internal readonly record struct AnimatorCondition(int Parameter, char Sign, float Value)
{
    public bool Holds(float[] values) => Sign switch
    {
        '>' => values[Parameter] > Value,
        '<' => values[Parameter] < Value,
        _ => values[Parameter] == Value,
    };
}

/// <param name="From">The state that the rule leaves, or null for any other state.</param>
/// <param name="PlayedShare">Share of the clip that must have been played, or a negative number. A looping clip never reaches 1.</param>
internal sealed record AnimatorRule(AnimatorState? From, AnimatorState To, float Fade, float PlayedShare, AnimatorCondition[] Conditions)
{
    public bool Applies(AnimatorState state, float played, float[] values)
    {
        if (state.IsFinal || (From is null ? To == state : From != state))
            return false;
        if (played < PlayedShare)
            return false;
        foreach (var condition in Conditions)
            if (!condition.Holds(values))
                return false;
        return true;
    }
}

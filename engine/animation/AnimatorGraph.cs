using System.Globalization;

namespace Drelan.Engine;

public enum ParameterKind
{
    Float,
    Bool,
    Trigger,
}

public readonly record struct AnimatorParameter(string Name, ParameterKind Kind, float Default = 0);

/// <summary>
/// The parameters, layers, states and rules that all animators of one kind share, with the clips they play unless a clip set
/// replaces them. Define it from top to bottom: states and rules belong to the last layer named before them.
/// </summary>
public sealed class AnimatorGraph(ClipSet clips)
{
    private readonly List<AnimatorParameter> parameters = [];
    private readonly List<AnimatorLayer> layers = [];
    private readonly Dictionary<int, int> parametersById = [];
    private readonly Dictionary<int, ClipSet> setsById = [];

    public ClipSet Clips { get; } = clips;

    public IReadOnlyList<AnimatorParameter> Parameters => parameters;

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    /// <summary>
    /// Returns the number that stands for the name of a parameter, state or clip set: shorter to send and faster to look up.
    /// </summary>
    public static int Id(string name) => StableHash.Of(name);

    public AnimatorGraph Floats(params ReadOnlySpan<string> names) => Add(ParameterKind.Float, names);

    public AnimatorGraph Bools(params ReadOnlySpan<string> names) => Add(ParameterKind.Bool, names);

    public AnimatorGraph Triggers(params ReadOnlySpan<string> names) => Add(ParameterKind.Trigger, names);

    /// <summary>Adds a float parameter with a start value.</summary>
    public AnimatorGraph Float(string name, float value) => Add(new AnimatorParameter(name, ParameterKind.Float, value));

    /// <summary>Registers clip sets that may replace <see cref="Clips"/>, so that other players can find them by name.</summary>
    public AnimatorGraph Sets(params IEnumerable<ClipSet> sets)
    {
        foreach (var set in sets)
            setsById.Add(Id(set.Name), set);
        return this;
    }

    /// <param name="weight">The layer's weight until <see cref="Animator.SetLayerWeight"/> is called.</param>
    /// <param name="channels">Ranges of pose channels that the layer moves, each as first channel and count. None: the whole pose.</param>
    public AnimatorGraph Layer(string name, float weight = 1, params ReadOnlySpan<(int First, int Count)> channels)
    {
        layers.Add(new(name, weight, channels));
        return this;
    }

    /// <param name="name">Name of the state, optionally after groups, as in "Attack.Attack0"; rules leave out the groups. A layer
    /// starts in its first state.</param>
    /// <param name="clip">Name of the clip; null for the state's own name, "" for a state that shows the layers below.</param>
    /// <param name="amount">Parameter that steers the clip, such as a walking speed.</param>
    /// <param name="side">Second parameter for clips that are steered in two directions: positive to the right.</param>
    /// <param name="speed">Parameter that multiplies the clip's speed.</param>
    /// <param name="final">Whether no rule may leave the state. The game has to change it.</param>
    public AnimatorGraph State(
        string name,
        string? clip = null,
        string tag = "",
        string? amount = null,
        string? side = null,
        string? speed = null,
        float rate = 1,
        bool final = false,
        StateBehaviour? behaviour = null)
    {
        layers[^1].Add(new AnimatorState(layers[^1].Name, name)
        {
            Clip = clip,
            Tag = tag,
            Amount = amount is null ? -1 : Find(amount),
            Side = side is null ? -1 : Find(side),
            Speed = speed is null ? -1 : Find(speed),
            Rate = rate,
            IsFinal = final,
            Behaviour = behaviour,
        });
        return this;
    }

    /// <summary>Adds states that play the clips of their own names.</summary>
    public AnimatorGraph States(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            State(name);
        return this;
    }

    /// <summary>
    /// Adds rules for changes of state, tried in this order: "Run>Jump .1 Leap !Tired Speed>2 @.9". A rule names both states, the seconds
    /// of fading, then its conditions: parameters, and the share of the clip that must have been played. "*" is any other state.
    /// </summary>
    public AnimatorGraph Rules(params ReadOnlySpan<string> rules)
    {
        foreach (var rule in rules)
            layers[^1].Add(ReadRule(rule));
        return this;
    }

    internal int Find(int id) => parametersById.GetValueOrDefault(id, -1);

    internal ClipSet? FindSet(int id) => setsById.GetValueOrDefault(id);

    private int Find(string name) => parametersById.TryGetValue(Id(name), out var index)
        ? index
        : throw new ArgumentException($"The graph has no parameter \"{name}\". Name parameters before states and rules.");

    private AnimatorGraph Add(ParameterKind kind, ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            Add(new AnimatorParameter(name, kind));
        return this;
    }

    private AnimatorGraph Add(AnimatorParameter parameter)
    {
        parametersById.Add(Id(parameter.Name), parameters.Count);
        parameters.Add(parameter);
        return this;
    }

    private AnimatorRule ReadRule(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var states = words[0].Split('>');
        var conditions = new List<AnimatorCondition>();
        var playedShare = -1f;
        foreach (var word in words.AsSpan(2))
            if (word[0] == '@')
                playedShare = Number(word[1..]);
            else
                conditions.Add(ReadCondition(word));
        return new(
            states[0] == "*" ? null : layers[^1].State(states[0]),
            layers[^1].State(states[1]),
            Number(words[1]),
            playedShare,
            [.. conditions]);
    }

    private AnimatorCondition ReadCondition(string word)
    {
        if (word[0] == '!')
            return new(Find(word[1..]), '=', 0);
        var sign = word.IndexOfAny(['>', '<', '=']);
        return sign < 0 ? new(Find(word), '=', 1) : new(Find(word[..sign]), word[sign], Number(word[(sign + 1)..]));
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}

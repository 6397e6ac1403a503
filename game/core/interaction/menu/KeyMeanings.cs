namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// Tells which option of the interaction menu a player means with a key. When things come and go around him, options move to other keys. He
/// needs a moment to see that, and until then he presses a key for the option that it had before.
/// </summary>
internal sealed class KeyMeanings
{
    /// <summary>Seconds for which a key keeps its old meaning. Nobody reads a new option and presses its key in less time.</summary>
    private const float ReactionTime = 0.2f;

    /// <summary>
    /// The longest time between two presses of a player who presses a key again and again to pick up everything around him, in seconds. He
    /// must not sit down to cook by the last press.
    /// </summary>
    private const float RepeatTime = 0.4f;

    /// <summary>
    /// Seconds for which a key keeps its old meaning after the last thing was picked up, while the player presses it again and again: he
    /// can't stop at once. Whoever goes on for longer means the new option.
    /// </summary>
    private const float StoppingTime = 0.8f;

    private readonly Dictionary<int, Meaning> keys = [];

    /// <summary>Has to be called for each key whenever the menu changes.</summary>
    /// <param name="option">The option that has the key now, or null.</param>
    /// <param name="now">Seconds on a clock that stops while the menu is hidden.</param>
    public void Set(int key, InteractOptionData? option, double now)
    {
        var last = keys.GetValueOrDefault(key, new(null, null, double.NegativeInfinity, double.NegativeInfinity));
        keys[key] = IsSame(last.Option, option)
            ? last with { Option = option }
            // Nobody has seen an option that had the key for a shorter time.
            : last with { Option = option, Before = now - last.Changed < ReactionTime ? last.Before : last.Option, Changed = now };
    }

    /// <summary>Forgets what the keys have stood for. For changes that the player himself has asked for.</summary>
    public void Clear() => keys.Clear();

    /// <summary>Returns the option that the player means with a key that he presses now. Null if it has just gone.</summary>
    /// <param name="offered">All options in the menu.</param>
    public InteractOptionData? Press(int key, IEnumerable<InteractOptionData> offered, double now)
    {
        var meaning = keys.GetValueOrDefault(key);
        var isRepeated = IsGathering(meaning.Before) && now - meaning.Pressed < RepeatTime;
        var isOld = now - meaning.Changed < (isRepeated ? StoppingTime : ReactionTime);
        var before = isOld ? meaning.Before : null;
        keys[key] = meaning with { Before = before, Pressed = now };
        return before is null || IsGathering(before) && IsGathering(meaning.Option)
            ? meaning.Option
            : offered.FirstOrDefault(option => IsSame(option, before));
    }

    private static bool IsGathering(InteractOptionData? option) =>
        option?.InteractionType is InteractionType.Pick or InteractionType.Harvest;

    /// <summary>Whether both are the same option of the same thing, which may have been offered anew since.</summary>
    private static bool IsSame(InteractOptionData? one, InteractOptionData? other) =>
        one == other || one?.Thing is { } thing && thing.Equals(other?.Thing) && one.OptionName == other.OptionName;

    /// <param name="Option">The option that has the key now.</param>
    /// <param name="Before">The option that had it before. Null if the player knows of the change.</param>
    /// <param name="Changed">When the key got the new option.</param>
    /// <param name="Pressed">When the player last pressed the key.</param>
    private readonly record struct Meaning(InteractOptionData? Option, InteractOptionData? Before, double Changed, double Pressed);
}

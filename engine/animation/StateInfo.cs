namespace Drelan.Engine;

/// <param name="NormalizedTime">Rounds played since the state began: 0.5 is the middle of the clip, 2.5 that of its third round. Stays just
/// below 1 at the end of a clip that does not loop.</param>
/// <param name="Length">Length of the clip in seconds, 0 without a clip.</param>
public readonly record struct StateInfo(AnimatorState State, float NormalizedTime, float Length)
{
    internal const float AtEnd = 0.9999f;

    public string Name => State.Name;

    public string Tag => State.Tag;

    /// <summary>Whether the id is that of the state's name or path.</summary>
    public bool Is(int id) => State.Is(id);

    public bool Is(string name) => State.Name == name || State.Path == name;
}

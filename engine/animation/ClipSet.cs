using System.Collections;

namespace Drelan.Engine;

/// <summary>
/// Clips by name. An animator plays the clips of its graph; a second set in <see cref="Animator.Clips"/> replaces some of them
/// and keeps all states, for instance for the swings of a sword, the use of a tool or an emote.
/// </summary>
public sealed class ClipSet(string name = "") : IEnumerable<Clip>
{
    private readonly Dictionary<string, Clip> clips = [];

    /// <summary>Name by which other players find the set. It must be unique among the sets of a graph.</summary>
    public string Name { get; } = name;

    /// <summary>The clip that is played instead of the graph's clip of this name.</summary>
    public Clip this[string clip]
    {
        get => clips[clip];
        init => clips[clip] = value;
    }

    public void Add(Clip clip) => clips[clip.Name] = clip;

    public Clip? Find(string clip) => clips.GetValueOrDefault(clip);

    public IEnumerator<Clip> GetEnumerator() => clips.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => Name;
}

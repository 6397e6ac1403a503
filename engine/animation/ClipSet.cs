using System.Collections;

namespace Drelan.Engine;

/// <summary>
/// Clips by name. An animator plays those of its graph; a further set put on top replaces some of them and keeps all states:
/// a sword's swings, a tool's way to gather, an emote.
/// </summary>
public sealed class ClipSet(string name = "") : IEnumerable<Clip>
{
    private readonly Dictionary<string, Clip> clips = [];

    /// <summary>Other players find the set by its name, so it is unique among the sets of a graph.</summary>
    public string Name { get; } = name;

    public int Count => clips.Count;

    /// <summary>Replaces the clip that the graph knows by that name.</summary>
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

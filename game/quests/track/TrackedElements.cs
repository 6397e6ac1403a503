namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Everything that can be lit and badged, by its name.</summary>
internal sealed class TrackedElements
{
    private readonly Dictionary<string, List<TrackedElement>> all = [];

    /// <summary>One of that name was there at least once.</summary>
    public bool Knows(TrackUIElement name) => all.ContainsKey(name.ToString());

    public void Add(TrackedElement element)
    {
        if (element.Name is not { Length: > 0 } name)
            return;
        if (!all.TryGetValue(name, out var named))
            all.Add(name, named = []);
        if (!named.Contains(element))
            named.Add(element);
    }

    public void Remove(TrackedElement element)
    {
        if (element.Name is { Length: > 0 } name && all.TryGetValue(name, out var named))
            named.Remove(element);
    }

    public void SetTrack(string name, bool on) => ForEach(name, element => element.SetTrack(on));

    public void SetTrack(TrackUIElement name, bool on) => SetTrack(name.ToString(), on);

    /// <summary>Lights what stands in the world under that name, and no cell of a menu.</summary>
    public void SetThingTrack(string name, bool on) => ForEach(name, element =>
    {
        if (element.Transform is not RectTransform)
            element.SetTrack(on);
    });

    public void SetNew(string name, bool on) => ForEach(name, element => element.SetNew(on));

    public void SetNew(TrackUIElement name, bool on) => SetNew(name.ToString(), on);

    /// <summary>Lights exactly those cells of menus whose recipe or plan is wanted.</summary>
    /// <param name="prefix">What the names of the recipes or the plans begin with.</param>
    public void SetCellsTrack(string prefix, Func<string, bool> isWanted) => ForCells(prefix, (cell, name) => cell.SetTrack(isWanted(name)));

    public void SetCellsNew(string prefix, Func<string, bool> isNew) => ForCells(prefix, (cell, name) => cell.SetNew(isNew(name)));

    private void ForCells(string prefix, Action<TrackedElement, string> action)
    {
        foreach (var name in all.Keys.Where(name => name.Contains(prefix, StringComparison.Ordinal)).ToArray())
            ForEach(name, element =>
            {
                // Workbenches in the world are named after their plan, too.
                if (element.Transform is RectTransform)
                    action(element, name);
            });
    }

    /// <summary>Over a copy: what is shown may bring further elements.</summary>
    private void ForEach(string name, Action<TrackedElement> action)
    {
        if (all.TryGetValue(name, out var named))
            foreach (var element in named.ToArray())
                if (element.IsAlive())
                    action(element);
    }
}

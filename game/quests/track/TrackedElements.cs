namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>All registered elements, by name.</summary>
internal sealed class TrackedElements
{
    private readonly Dictionary<string, List<TrackedElement>> all = [];

    /// <summary>Whether an element with this name was ever registered.</summary>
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

    /// <summary>Highlights objects in the world with this name, but no cells of menus.</summary>
    public void SetThingTrack(string name, bool on) => ForEach(name, element =>
    {
        if (element.Transform is not RectTransform)
            element.SetTrack(on);
    });

    public void SetNew(string name, bool on) => ForEach(name, element => element.SetNew(on));

    public void SetNew(TrackUIElement name, bool on) => SetNew(name.ToString(), on);

    /// <summary>Highlights the cells of menus whose recipe or plan is wanted, and no others.</summary>
    /// <param name="prefix">What the tags of the recipes or plans begin with.</param>
    public void SetCellsTrack(string prefix, Func<string, bool> isWanted) =>
        ForCells(prefix, (cell, name) => cell.SetTrack(isWanted(name)));

    public void SetCellsNew(string prefix, Func<string, bool> isNew) => ForCells(prefix, (cell, name) => cell.SetNew(isNew(name)));

    private void ForCells(string prefix, Action<TrackedElement, string> action)
    {
        foreach (var name in all.Keys.Where(name => name.Contains(prefix, StringComparison.Ordinal)).ToArray())
            ForEach(name, element =>
            {
                // Skip workbenches in the world, which have the name of their plan, too.
                if (element.Transform is RectTransform)
                    action(element, name);
            });
    }

    /// <summary>Iterates over a copy, as showing an element may register others.</summary>
    private void ForEach(string name, Action<TrackedElement> action)
    {
        if (all.TryGetValue(name, out var named))
            foreach (var element in named.ToArray())
                if (element.IsAlive())
                    action(element);
    }
}

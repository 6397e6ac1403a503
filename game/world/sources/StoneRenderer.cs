namespace Drelan.Kesh.Mission.Sources;

/// <summary>Shows the stones on the loaded tiles. A stone that loses blocks changes its look; each look is created once and kept.</summary>
internal sealed class StoneRenderer
{
    private readonly Dictionary<int, List<NotRefreshableSource>> looks = [];
    private readonly Dictionary<NotRefreshableSource, int> ids = [];

    public SourcesGrid Grid { get; } = new();

    /// <summary>Adds a look of a stone, and returns the stone's id.</summary>
    public int Register(NotRefreshableSource source)
    {
        if (ids.TryGetValue(source, out var id))
            return id;
        id = PositionId.Of(source.Transform.Position);
        ids.Add(source, id);
        if (!looks.TryGetValue(id, out var ofStone))
            looks.Add(id, ofStone = []);
        if (ofStone.Count == 0)
            Grid.Set(id, source);
        ofStone.Add(source);
        return id;
    }

    public void Forget(NotRefreshableSource source)
    {
        if (!ids.Remove(source, out var id) || !looks.TryGetValue(id, out var ofStone))
            return;
        ofStone.Remove(source);
        if (ofStone.Count > 0)
            return;
        looks.Remove(id);
        Grid.Remove(id, source.Transform.Position);
    }

    /// <summary>Shows a stone with the given share of blocks left. An undamaged stone keeps its look.</summary>
    /// <param name="share">How much of the stone's blocks is left, from 0 to 1.</param>
    public void Show(int id, float share)
    {
        if (share >= 1 || !looks.TryGetValue(id, out var ofStone))
            return;
        var current = ofStone.Find(source => source.IsAlive() && source.SceneObject.Active);
        if (current?.GetStatePrefabByPercentage(share) is not { } name)
            return;
        var next = ofStone.Find(source => source.IsAlive() && source.SceneObject.Template?.Name == name) ?? Make(name, current);
        next.SceneObject.SetActive(true);
        Grid.Set(id, next);
        foreach (var source in ofStone)
            if (source != next && source.IsAlive())
                source.SceneObject.SetActive(false);
    }

    public string? KindOf(int id) => looks.TryGetValue(id, out var ofStone) ? ofStone[0].SourceName : null;

    private NotRefreshableSource Make(string name, NotRefreshableSource current)
    {
        // Use the same parent, so that the new look is removed with the tile.
        var made = current.Engine.Templates[name]
            .Instantiate(current.SceneObject.Parent, current.Transform.Position, current.Transform.Rotation, made =>
                made.Transform.LocalScale = current.Transform.LocalScale)
            .Get<NotRefreshableSource>()!;
        Register(made);
        return made;
    }
}

using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>A stone, or one of the looks that it takes on as it is broken.</summary>
public sealed class NotRefreshableSource : Component
{
    private INotRefreshableSourcesManager? manager;

    /// <param name="ActivationPercent">Shown while at most this share of the blocks is left.</param>
    /// <param name="StatePrefab">Name of its template.</param>
    public sealed record NotRefreshableSourceState(float ActivationPercent, string StatePrefab);

    [SelectiveString("NotRefreshableSources")]
    public string SourceName { get; set; } = "";

    public IReadOnlyList<NotRefreshableSourceState> States { get; set; } = [];

    /// <summary>The template of the look with the smallest share that still covers this one; without any, that of the first look.</summary>
    public string? GetStatePrefabByPercentage(float percentage)
    {
        var found = States.Count > 0 ? States[0] : null;
        var smallest = 1f;
        foreach (var state in States)
            if (state.ActivationPercent >= percentage && state.ActivationPercent <= smallest)
                (found, smallest) = (state, state.ActivationPercent);
        return found?.StatePrefab;
    }

    protected override void OnStart()
    {
        manager = SceneContext.Instance.GetBean<INotRefreshableSourcesManager>();
        manager.RegisterSource(this);
    }

    protected override void OnDestroyed()
    {
        if (manager.IsAlive())
            manager.OnSourceDestroy(this);
    }
}

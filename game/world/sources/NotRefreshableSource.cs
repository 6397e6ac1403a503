using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>A stone, or one of the looks that a stone gets while it is broken.</summary>
public sealed class NotRefreshableSource : Component
{
    private INotRefreshableSourcesManager? manager;

    /// <param name="ActivationPercent">The look is used while at most this share of the blocks is left.</param>
    /// <param name="StatePrefab">Name of the template for the look.</param>
    public sealed record NotRefreshableSourceState(float ActivationPercent, string StatePrefab);

    [SelectiveString("NotRefreshableSources")]
    public string SourceName { get; set; } = "";

    public IReadOnlyList<NotRefreshableSourceState> States { get; set; } = [];

    /// <summary>
    /// The template of the look for the given share of blocks: the one with the smallest
    /// <see cref="NotRefreshableSourceState.ActivationPercent"/> that is not below it. If there is none, that of the first look.
    /// </summary>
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

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.Indicators;

/// <summary>Shows the progress of the player's work on a tree, a bush or a stone.</summary>
[PostResolveDependency(typeof(INotRefreshableSourcesManager), typeof(IRefreshableSourcesManager))]
public sealed class GatheringBar : Component, IPostResolved
{
    [Inject] private readonly INotRefreshableSourcesManager stones = null!;
    [Inject] private readonly IRefreshableSourcesManager plants = null!;

    public ValueBar Bar { get; set; } = null!;

    /// <summary>Shown only during the work.</summary>
    public SceneObject Row { get; set; } = null!;

    public void PostResolved()
    {
        stones.AddListener<OnNotRefreshableSourcesCollectionEvent>(step => Show(1 - step.DurabilityPercent), EventContextType.Scene);
        plants.AddListener<OnRefreshableSourcesCollectionEvent>(step => Show(1 - step.DurabilityPercent), EventContextType.Scene);
    }

    private void Show(float progress)
    {
        Row.SetActive(progress is > 0 and < 1);
        Bar.Value = progress;
    }
}

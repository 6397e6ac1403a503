using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.Creatures;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Counts the local player's deaths and their causes for the analytics.</summary>
internal sealed class DeathCounter : IPostInject
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private AnalyticsCounter deaths = null!;
    private AnalyticsCounter causes = null!;

    public void PostInject()
    {
        deaths = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_PLRDIE, [5, 10, 20]));
        causes = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_PLRDIE, [], SendCause));
    }

    public void Count() => deaths.Event(1, EventProcessType.Sum);

    /// <param name="dealer">Tag of the creature that dealt the damage. Anything else is ignored.</param>
    public void CountCause(string? dealer)
    {
        if (databaseManager.FindInfo<IMobInfo>(dealer) is { } mob)
            causes.Event(mob.GetCode(), 1, EventProcessType.Max);
    }

    private void SendCause(AnalyticsEventType type, string valueName, float value) =>
        analyticsManager.SendEvent(type, "", valueName.ToUpperInvariant());
}

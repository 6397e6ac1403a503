using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Sends analytics about how long and how far the player walks, and which biomes he has seen.</summary>
internal sealed class PlayerJourney(Vector3 start) : IPostInject
{
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private AnalyticsCounter minutes = null!;
    private AnalyticsCounter distance = null!;
    private AnalyticsCounter run = null!;
    private AnalyticsCounter ponds = null!;
    private AnalyticsCounter thicket = null!;
    private Vector3? last;

    public void PostInject()
    {
        float[] metres = [100, 250, 500, 1000, 5000];
        minutes = Count(AnalyticsEventType.GP_MIN, [1 / 3f, 1, 2, 3, 5, 10, 20, 30, 60, 120, 180, 240, 300, 480]);
        distance = Count(AnalyticsEventType.GP_DISTANCE, metres);
        run = Count(AnalyticsEventType.GP_RUN, metres);
        ponds = Count(AnalyticsEventType.GP_BIOME_PONDS, [1], Send("PONDS"));
        thicket = Count(AnalyticsEventType.GP_BIOME_THICKET, [1], Send("THICKET"));
    }

    /// <summary>Called once a second with the player's position.</summary>
    public void Note(Vector3 position)
    {
        if (!tutorialManager.IsTutorialActive())
            minutes.Event(1 / 60f, EventProcessType.Sum);
        distance.Event(Maths.Flat(position - start).Length(), EventProcessType.Max);
        run.Event(Maths.Flat(position - (last ?? position)).Length(), EventProcessType.Sum);
        if (terrainManager.GetBiom(position) is { } biome)
        {
            ponds.Event(biome.GetName() == BiomeNames.Ponds ? 1 : 0, EventProcessType.Max);
            thicket.Event(biome.GetName() == BiomeNames.Thicket ? 1 : 0, EventProcessType.Max);
        }
        last = position;
    }

    private AnalyticsCounter Count(AnalyticsEventType type, float[] thresholds, Action<AnalyticsEventType, string, float>? sender = null) =>
        context.InjectDependenciesTo(new AnalyticsCounter(type, thresholds, sender));

    private Action<AnalyticsEventType, string, float> Send(string biome) =>
        (type, name, _) => analyticsManager.SendEvent(type, name.ToUpperInvariant(), biome);
}

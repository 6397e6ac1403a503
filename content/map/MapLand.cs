using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Map;

/// <summary>Makes the map of the land with a second generator, which draws a sheet for each tile. The tutorial has no map.</summary>
public sealed class MapLand : Component
{
    /// <summary>Number of tiles around the middle that are drawn: enough for the map at its smallest scale.</summary>
    private const int Range = 2;

    private bool isThere;

    protected override void OnUpdate()
    {
        // Without a window nothing is drawn, so no map is needed.
        if (isThere || !Engine.Module<Screen>().HasWindow || SceneContext.Instance.GetBean<ITutorialManager>().IsTutorialActive())
            return;
        isThere = true;
        Begin();
    }

    // A method of its own: a closure is allocated at the start of its method, even if that returns early, and OnUpdate runs every frame.
    private void Begin()
    {
        var (map, terrain) = (SceneContext.Instance.GetBean<IMapManager>(), SceneContext.Instance.GetBean<ITerrainManager>());
        SceneObject.Add<LandGenerator>(generator =>
        {
            generator.Graph =
                new() { Samples = 2, BiomeSamples = 2, Stages = [new MapStage { Seed = terrain.GetGeneratorRoot().Graph.Stages[0].Seed }] };
            generator.AddGroundComponents = (ground, work) =>
            {
                ground.SceneObject.Add(work.GetResult<ChartSheet>());
                ground.SceneObject.Add<TileFog>(fog => fog.Coord = work.Coord);
            };
            (generator.MainRange, generator.Focus) = (Range, map.GetMapCameraPosition);
        });
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Map;

/// <summary>The land as the map shows it: a second generator, which draws a sheet for each tile. The tutorial goes without.</summary>
public sealed class MapLand : Component
{
    /// <summary>Tiles around the middle, enough for the map at its widest.</summary>
    private const int Range = 2;

    private bool isThere;

    protected override void OnUpdate()
    {
        // Whoever draws nothing needs no drawing.
        if (isThere || !Engine.Module<Screen>().HasWindow || SceneContext.Instance.GetBean<ITutorialManager>().IsTutorialActive())
            return;
        isThere = true;
        Begin();
    }

    // On its own: what a closure holds is made at the beginning of a method, whether it is needed or not.
    private void Begin()
    {
        var (map, terrain) = (SceneContext.Instance.GetBean<IMapManager>(), SceneContext.Instance.GetBean<ITerrainManager>());
        SceneObject.Add<LandGenerator>(generator =>
        {
            generator.Graph = new() { Samples = 2, BiomeSamples = 2, Stages = [new MapStage { Seed = terrain.GetGeneratorRoot().Graph.Stages[0].Seed }] };
            generator.Dress = (ground, work) =>
            {
                ground.SceneObject.Add(work.Take<ChartSheet>());
                ground.SceneObject.Add<TileFog>(fog => fog.Coord = work.Coord);
            };
            (generator.MainRange, generator.Focus) = (Range, map.GetMapCameraPosition);
        });
    }
}

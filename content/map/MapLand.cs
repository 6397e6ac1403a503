using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Map;

/// <summary>The land as the map shows it: a second generator, which draws a sheet for each tile.</summary>
public sealed class MapLand : Component
{
    /// <summary>Tiles around the middle, enough for the map at its widest.</summary>
    private const int Range = 2;

    /// <summary>What shows it: the whole map, and the small one.</summary>
    public IReadOnlyList<ChartView> Views { get; set; } = [];

    /// <summary>Adds the map's service, and what its screens show.</summary>
    public static SceneBuilder AddTo(SceneBuilder s) => s.Object("Map", o =>
    {
        o.With<MapManager>(out var map).Child("Land", land => land.Inactive().With<MapLand>(part => part.Views = [View(o, "Whole map"), View(o, "Small map")])
            .Kept<MapLand>(part => ((map.MapCamera, map.MiniMapCamera), map.MapGeneratorRoot) = ((part.Views[0], part.Views[1]), land)));
        (map.MiniMapCamera!.IsRound, map.MiniMapCamera.SignSize) = (true, 1.35f);
        (map.MarkUIPrefab, map.MaxMarkCount) = (o.Built.ModelOf<MapMarkUI>("Screens/MapMark"), 120);
        foreach (var root in s.Scene.Roots)
        {
            if (root.GetBelow<MapView>(inactiveToo: true) is { } whole)
                whole.Land = map.MapCamera;
            if (root.GetBelow<MiniMapView>(inactiveToo: true) is { } small)
                small.Land = map.MiniMapCamera;
        }
    });

    protected override void OnCreated()
    {
        // Whoever draws nothing needs no drawing.
        if (!Engine.Module<Screen>().HasWindow)
            return;
        Engine.Background.Run(MapSigns.Draw, page =>
        {
            foreach (var view in Views)
                view.Page = page;
        });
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

    private static ChartView View(ObjectBuilder map, string name)
    {
        ChartView? made = null;
        map.Child(name, o => o.With<ChartView>(view => view.Enabled = false).Kept<ChartView>(view => made = view));
        return made!;
    }
}

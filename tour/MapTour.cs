using System.Numerics;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tour;

/// <summary>The map of the running game: partly explored, wide, and near.</summary>
internal static class MapTour
{
    private static readonly Vector2[] walk =
        [new(0, 0), new(10, 60), new(14, 120), new(-60, 60), new(-118, 142), new(60, -4), new(118, -14), new(-20, -60), new(-22, -118), new(200, 20)];

    public static IEnumerable<Stop> Stops =>
    [
        Map("map-fog", zoom: 0.7f, sight: 100),
        Map("map-full", zoom: 1, sight: 600),
        Map("map-near", zoom: 0.12f, sight: 600),
    ];

    private static Stop Map(string name, float zoom, float sight) => new(name, "MenuScene", _ => GameScreensTour.PlayAlone(() =>
    {
        var map = GameScreensTour.Bean<IMapManager>();
        Explore(sight);
        foreach (var (kind, x, z) in new[] { (MarkType.Resources, 64f, 40f), (MarkType.Food, -38, 64), (MarkType.Forest, 26, -70), (MarkType.Unknown, 318, 352) })
            map.AddSyncMark(new MapMark(new(x, 0, z), kind));
        map.OpenMapView();
        map.SetZoom(zoom);
    }), GameScreensTour.Game + 60);

    /// <summary>As if somebody had walked around.</summary>
    private static void Explore(float sight)
    {
        const int Cell = 48;
        var cells = from column in Enumerable.Range(-16, 32)
                    from row in Enumerable.Range(-16, 32)
                    where walk.Any(step => Vector2.Distance(step, new((column + 0.5f) * Cell, (row + 0.5f) * Cell)) < sight)
                    select new FogOfWarSync(column, row);
        GameScreensTour.Bean<IRoomPropertiesManager>().SetAllProperty(cells.ToDictionary(cell => RoomPropPrefix.FogOfWar + cell.id, FogOfWarSync? (cell) => cell), safe: false);
    }
}

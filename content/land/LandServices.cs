using Drelan.Kesh.Content.Map;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Content.Land;

/// <summary>The services that a game scene with a land needs.</summary>
public static class LandServices
{
    /// <summary>Adds the services that let players gather from the land, let its grass grow, and draw its map.</summary>
    public static ObjectBuilder Gathering(this ObjectBuilder scene) => scene
        .With<TerrainTreesManager>()
        .With<RefreshableSourcesManager>()
        .With<NotRefreshableSourcesManager>()
        .With<TrashManager>()
        .With<TrashObjectManager>()
        .With<GPUDrawer>()
        .With<GrassManager>()
        .Child("Map", map => map.With<MapLand>());
}

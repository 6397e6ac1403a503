using System.Numerics;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

internal static class NPCGround
{
    /// <summary>Height for somebody in a part of the land that isn't there yet: he comes up with it.</summary>
    public const float Unknown = -1000;

    /// <summary>Metres below the ground from which on he is brought back.</summary>
    private const float Lost = 10;

    /// <summary>That place, or the ground above it for who is lost below.</summary>
    public static Vector3 Raised(this ITerrainManager terrainManager, Vector3 place) =>
        terrainManager.IsMainTile(place) && terrainManager.TryGetPointOnTerrain(place, out var ground) && place.Y < ground.Y - Lost ? ground : place;
}

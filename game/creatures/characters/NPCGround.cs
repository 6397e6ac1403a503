using System.Numerics;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

internal static class NPCGround
{
    /// <summary>Height for a place whose land isn't loaded yet. <see cref="Raised"/> lifts the character when it is there.</summary>
    public const float UnknownHeight = -1000;

    /// <summary>Depth below the ground, in metres, from which a character is lifted back onto it.</summary>
    private const float MaxDepth = 10;

    /// <summary>Returns the place itself, or the ground above it if the place is deep below the ground.</summary>
    public static Vector3 Raised(this ITerrainManager terrainManager, Vector3 place) =>
        terrainManager.Grounded(place) is var ground && place.Y < ground.Y - MaxDepth ? ground : place;

    /// <summary>Returns the ground below or above the place. While the land there isn't loaded, returns the place itself.</summary>
    public static Vector3 Grounded(this ITerrainManager terrainManager, Vector3 place) =>
        terrainManager.IsMainTile(place) && terrainManager.TryGetPointOnTerrain(place, out var ground) ? ground : place;
}

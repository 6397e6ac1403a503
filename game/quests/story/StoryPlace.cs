using System.Numerics;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>A point on the land. Its height is known once the land there is loaded.</summary>
internal sealed class StoryPlace(Vector3 point, ITerrainManager terrainManager)
{
    private bool isKnown;

    public Vector3 Position
    {
        get
        {
            if (!isKnown && terrainManager.TryGetPointOnTerrain(point, out var ground))
                (point, isKnown) = (ground, true);
            return point;
        }
    }
}

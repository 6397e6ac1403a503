using System.Globalization;
using System.Numerics;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>One thing of the land as it is now.</summary>
/// <param name="Hash">Made from its kind and its place, so it is the same for everybody.</param>
/// <param name="TreeTypeId">Tag of its kind.</param>
/// <param name="TreeType">Class of its kind's record.</param>
/// <param name="Enabled">It is there at all.</param>
/// <param name="IsFull">There is something to gather.</param>
/// <param name="IsCovered">Something is built on it, and hides it.</param>
public readonly record struct TreeInstanceInfo(
    int Hash, string TreeTypeId, Type TreeType, TileCoord TerrainCoord, Vector3 WorldPosition, TreeVariant Variant, bool Enabled = true, bool IsFull = true,
    bool IsCovered = false)
{
    public TreeSaveData GetTreeSaveData() => new()
    {
        Hash = Hash.ToString(CultureInfo.InvariantCulture),
        Coord = TerrainCoord,
        Enabled = Enabled,
        TreeTypeId = TreeTypeId,
        IsFull = IsFull,
    };
}

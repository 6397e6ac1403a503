using System.Globalization;
using System.Numerics;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>The current state of a thing that belongs to the land.</summary>
/// <param name="Hash">The thing's id, made from its kind and position, so that it is the same for all players.</param>
/// <param name="TreeTypeId">Tag of the thing's kind.</param>
/// <param name="TreeType">Class of the record that describes the kind.</param>
/// <param name="Enabled">Whether the thing is there. False after it was picked up.</param>
/// <param name="IsFull">Whether there is something to gather.</param>
/// <param name="IsCovered">Whether a building covers and hides the thing.</param>
public readonly record struct TreeInstanceInfo(
    int Hash, string TreeTypeId, Type TreeType, TileCoord TerrainCoord, Vector3 WorldPosition, TreeVariant Variant, bool Enabled = true,
    bool IsFull = true, bool IsCovered = false)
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

using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>The coordinates of a tile, in the form in which they are saved and sent.</summary>
public struct TileCoordData
{
    public int x;
    public int z;

    public static implicit operator TileCoord(TileCoordData coord) => new(coord.x, coord.z);

    public static implicit operator TileCoordData(TileCoord coord) => new() { x = coord.X, z = coord.Z };
}

/// <summary>What has changed about a thing of the land, for all players. A thing without a record is there and full.</summary>
[NetworkType(244)]
public sealed class TreeSaveData : IHaveId<string>, ISyncEntity
{
    /// <summary>The <see cref="TreeTypeId"/> of a record that stands for no change.</summary>
    public const string VoidTypeId = "VoidTreeSaveDataType";

    /// <summary>The thing's id as a decimal number.</summary>
    public string Hash = "";

    public TileCoordData Coord;

    /// <summary>False while the thing is gone because it was picked up.</summary>
    public bool Enabled = true;

    public string TreeTypeId = "";

    /// <summary>False while there is nothing to gather.</summary>
    public bool IsFull = true;

    public string GetId() => Hash;

    public void SetId(string id) => Hash = id;

    public bool IsVoid() => TreeTypeId == VoidTypeId;

    public bool IsPrefSave() => true;

    /// <summary>Returns a record of the same thing that takes back all changes.</summary>
    public TreeSaveData MakeVoid() => new() { Hash = Hash, Coord = Coord, TreeTypeId = VoidTypeId };

    public bool SameAs(TreeSaveData other) =>
        Hash == other.Hash && Enabled == other.Enabled && TreeTypeId == other.TreeTypeId && IsFull == other.IsFull
        && (TileCoord)Coord == other.Coord;
}

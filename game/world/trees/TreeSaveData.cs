using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>The place of a tile, as records that are saved and sent spell it.</summary>
public struct TileCoordData
{
    public int x;
    public int z;

    public static implicit operator TileCoord(TileCoordData coord) => new(coord.x, coord.z);

    public static implicit operator TileCoordData(TileCoord coord) => new() { x = coord.X, z = coord.Z };
}

/// <summary>What has changed about one thing of the land, for all players. Without a record it is there and full.</summary>
[NetworkType(244)]
public sealed class TreeSaveData : IHaveId<string>, ISyncEntity
{
    /// <summary>The kind of a record that stands for no change.</summary>
    public const string VoidTypeId = "VoidTreeSaveDataType";

    /// <summary>The thing's id as a decimal number.</summary>
    public string Hash = "";

    public TileCoordData Coord;

    /// <summary>False while it is picked up.</summary>
    public bool Enabled = true;

    public string TreeTypeId = "";

    /// <summary>False while it has nothing to gather.</summary>
    public bool IsFull = true;

    public string GetId() => Hash;

    public void SetId(string id) => Hash = id;

    public bool IsVoid() => TreeTypeId == VoidTypeId;

    public bool IsPrefSave() => true;

    /// <summary>A record of the same thing that takes all changes back.</summary>
    public TreeSaveData MakeVoid() => new() { Hash = Hash, Coord = Coord, TreeTypeId = VoidTypeId };

    public bool SameAs(TreeSaveData other) =>
        Hash == other.Hash && Enabled == other.Enabled && TreeTypeId == other.TreeTypeId && IsFull == other.IsFull
        && (TileCoord)Coord == other.Coord;
}

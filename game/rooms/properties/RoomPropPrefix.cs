namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>Prefixes of the keys under which each synchronised collection stores its records in the room's table.</summary>
public static class RoomPropPrefix
{
    public const string MapMark = "mm";
    public const string PlayerColor = "pc";
    public const string FogOfWar = "fw";
    public const string Box = "bx";
    public const string BoxItem = "bi";
    public const string WorldInventory = "wi";
    public const string TrashObject = "to";
    public const string TerrainTree = "tr";
    public const string Building = "bu";
    public const string Workbench = "wb";
    public const string Quest = "qt";
    public const string InventoryState = "is";
    public const string MobSpawner = "ms";

    /// <summary>The collections that only the host can write. Guests ask the host to change them.</summary>
    public static IReadOnlyList<string> OfHost { get; } =
        [BoxItem, WorldInventory, TrashObject, TerrainTree, Building, Workbench, Quest, MobSpawner];
}

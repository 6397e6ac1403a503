using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A mark on the map. Its height does not matter.</summary>
[NetworkType(249)]
public sealed partial class MapMark : ISubBean, IPostInject, IHaveId<string>, ISyncEntity
{
    /// <summary>The types for marks of players, one for each colour, in the order in which they are assigned.</summary>
    public static readonly IReadOnlyList<MarkType> PlayersTypes = [MarkType.Player1, MarkType.Player2, MarkType.Player3, MarkType.Player4];

    /// <summary>The types of marks that players can add.</summary>
    public static readonly IReadOnlyList<MarkType> MarkTypes =
        [MarkType.Location, MarkType.Mission, MarkType.Resources, MarkType.Unknown, MarkType.Food, MarkType.Forest];

    public static readonly IReadOnlyList<MarkType> SelectableTypes = [.. PlayersTypes, .. MarkTypes, MarkType.Building, MarkType.Tomb];

    public static readonly IReadOnlyList<MarkType> TrackableTypes = [.. MarkTypes, MarkType.Building, MarkType.Tomb];

    public string id = "";
    public float worldX;
    public float worldZ;
    public MarkType markType;

    /// <summary>Id of the player whom the mark shows, or whose tomb it shows.</summary>
    public string? playerGuid;

    /// <summary>Ids of the players who follow the mark.</summary>
    public HashSet<string> trackedByPlayers = [];

    /// <summary>Tag of the building that the mark shows.</summary>
    public string? buildingName;

    /// <summary>Id of the tomb that the mark shows.</summary>
    public string? tombId;

    /// <summary>The part of a quest to which the mark leads.</summary>
    [NonSerialized] public TaskUnit? taskUnit;

    /// <summary>The title of the mark; if null, it is found from what the mark shows.</summary>
    [NonSerialized] public string? title;

    /// <summary>Used when a mark is received or loaded.</summary>
    public MapMark()
    {
    }

    public MapMark(Vector3 worldPosition, MarkType markType) =>
        (id, worldX, worldZ, this.markType) = (Guid.NewGuid().ToString(), worldPosition.X, worldPosition.Z, markType);

    public MapMark(Vector3 worldPosition, MarkType markType, Guid playerId) : this(worldPosition, markType) =>
        playerGuid = playerId.ToString();

    public MapMark(BuildingInstance building) : this(building.state.position, MarkType.Building) =>
        buildingName = building.state.buildingName;

    /// <summary>Creates the mark of a tomb, which knows the mark's id.</summary>
    public MapMark(BoxInstance tomb) : this(tomb.position, MarkType.Tomb, tomb.ownerId) => (id, tombId) = (tomb.markId.ToString(), tomb.id);

    /// <summary>Creates a mark that leads to a part of a quest. The mark finds its place by itself.</summary>
    public MapMark(MarkType markType, TaskUnit taskUnit) : this(Vector3.Zero, markType)
    {
        this.taskUnit = taskUnit;
        if (markType == MarkType.Building)
            buildingName = taskUnit.GetName();
    }

    /// <summary>Returns a copy with another type, to be published in place of this mark.</summary>
    public MapMark As(MarkType markType) => new()
    {
        id = id, worldX = worldX, worldZ = worldZ, markType = markType, playerGuid = playerGuid, trackedByPlayers = [.. trackedByPlayers],
        buildingName = buildingName, tombId = tombId,
    };

    public static bool IsPlayer(MarkType markType) => markType is >= MarkType.Player1 and <= MarkType.Player4;

    public static bool IsMark(MarkType markType) => markType is >= MarkType.Location and <= MarkType.Forest;

    public bool IsSelectable() => SelectableTypes.Contains(markType);

    public bool IsTrackable() => TrackableTypes.Contains(markType);

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => markType == MarkType.None;

    /// <summary>Only the marks that players have added are saved. All others are created again in every game.</summary>
    public bool IsPrefSave() => IsMark(markType);
}

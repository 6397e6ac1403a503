using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A mark on the map. Height plays no part.</summary>
[NetworkType(249)]
public sealed partial class MapMark : ISubBean, IPostInject, IHaveId<string>, ISyncEntity
{
    /// <summary>One for each player of a room, in the order in which they are given.</summary>
    public static readonly IReadOnlyList<MarkType> PlayersTypes = [MarkType.Player1, MarkType.Player2, MarkType.Player3, MarkType.Player4];

    /// <summary>What players mark themselves.</summary>
    public static readonly IReadOnlyList<MarkType> MarkTypes =
        [MarkType.Location, MarkType.Mission, MarkType.Resources, MarkType.Unknown, MarkType.Food, MarkType.Forest];

    public static readonly IReadOnlyList<MarkType> SelectableTypes = [.. PlayersTypes, .. MarkTypes, MarkType.Building, MarkType.Tomb];

    public static readonly IReadOnlyList<MarkType> TrackableTypes = [.. MarkTypes, MarkType.Building, MarkType.Tomb];

    public string id = "";
    public float worldX;
    public float worldZ;
    public MarkType markType;

    /// <summary>Whom or whose tomb it shows.</summary>
    public string? playerGuid;

    /// <summary>Ids of the players to whom it shows the way.</summary>
    public HashSet<string> trackedByPlayers = [];

    /// <summary>Tag of the building it shows.</summary>
    public string? buildingName;

    /// <summary>Id of the tomb it shows.</summary>
    public string? tombId;

    /// <summary>What a quest leads to.</summary>
    [NonSerialized] public TaskUnit? taskUnit;

    /// <summary>What is read of it; otherwise, it tells what it shows.</summary>
    [NonSerialized] public string? title;

    /// <summary>For the decoders.</summary>
    public MapMark()
    {
    }

    public MapMark(Vector3 worldPosition, MarkType markType) =>
        (id, worldX, worldZ, this.markType) = (Guid.NewGuid().ToString(), worldPosition.X, worldPosition.Z, markType);

    public MapMark(Vector3 worldPosition, MarkType markType, Guid playerId) : this(worldPosition, markType) => playerGuid = playerId.ToString();

    public MapMark(BuildingInstance building) : this(building.state.position, MarkType.Building) => buildingName = building.state.buildingName;

    /// <summary>Of a tomb, which knows its mark.</summary>
    public MapMark(BoxInstance tomb) : this(tomb.position, MarkType.Tomb, tomb.ownerId) => (id, tombId) = (tomb.markId.ToString(), tomb.id);

    /// <summary>Of what a quest leads to. It finds its place itself.</summary>
    public MapMark(MarkType markType, TaskUnit taskUnit) : this(Vector3.Zero, markType)
    {
        this.taskUnit = taskUnit;
        if (markType == MarkType.Building)
            buildingName = taskUnit.GetName();
    }

    /// <summary>A copy of another kind, to be published in its place.</summary>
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

    /// <summary>Whoever has made the others makes them anew in every game.</summary>
    public bool IsPrefSave() => IsMark(markType);
}

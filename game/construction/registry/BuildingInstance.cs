using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The shared and saved state of a placed building.</summary>
public record struct BuildingState
{
    public string guid;

    /// <summary>Tag of the kind of building.</summary>
    public string buildingName;

    public Vector3 position;
    public Quaternion rotation;

    /// <summary>
    /// Whether the building stood on the ground when it was placed. The ground then holds it for good, even if a cellar is dug below it.
    /// </summary>
    public bool grounded;

    public bool moved;
    public int level;

    /// <summary>
    /// Whether <see cref="grounded"/> was checked against the land. False in saves of earlier versions, until the host's game has loaded
    /// the land there.
    /// </summary>
    public bool surveyed;
}

/// <summary>A placed building, shared by all players of the room. Every change replaces the record by a new one.</summary>
[NetworkType(255)]
public sealed class BuildingInstance : ISubBean, IPostInject, IHaveId<string>, ISyncEntity
{
    public BuildingState state;

    /// <summary>Id of the piece that the building was joined to when it was placed, or null.</summary>
    public string? linkedBuildingGuid;

    /// <summary>Id of the player who has put up the building.</summary>
    public string? owner;

    /// <summary>The object that shows the building on this client.</summary>
    [NonSerialized] public SceneObject? gameObject;

    [Inject] private IPlayersIdManager? playersIdManager;

    public BuildingInstance()
    {
    }

    public BuildingInstance(BuildingState state, string? linkedBuildingGuid) =>
        (this.state, this.linkedBuildingGuid) = (state, linkedBuildingGuid);

    /// <summary>A new building belongs to the local player.</summary>
    public void PostInject()
    {
        if (string.IsNullOrEmpty(owner))
            owner = playersIdManager!.GetLocalPlayerId().ToString();
        // Saved records outlive the scene, and must not keep its services.
        playersIdManager = null;
    }

    /// <summary>Whether the player looked at another piece when he placed the building, not at bare ground.</summary>
    internal bool IsJoined => !string.IsNullOrEmpty(linkedBuildingGuid);

    /// <summary>Whether this record is a request to the host to take down the building with its id.</summary>
    internal bool IsGone => string.IsNullOrEmpty(state.buildingName);

    internal static BuildingInstance Gone(string guid) => new(new() { guid = guid, buildingName = "" }, null);

    /// <summary>Whether this record stands for a place where nothing is in the way of a new building.</summary>
    internal bool IsFreePlace => state.guid.Length == 0;

    /// <param name="building">The new building, as it will stand there.</param>
    internal static BuildingInstance FreePlace(in BuildingState building) => new(building with { guid = "" }, null);

    public string GetId() => state.guid;

    public void SetId(string id) => state.guid = id;

    public bool IsVoid() => !gameObject.IsAlive();

    public bool IsPrefSave() => true;

    public void Release() => gameObject = null;

    public Vector3? BuiltAt => IsGone ? null : state.position;

    public string? GetOwner() => owner;
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What is shared and saved of a placed building.</summary>
public record struct BuildingState
{
    public string guid;

    /// <summary>Tag of its kind.</summary>
    public string buildingName;

    public Vector3 position;
    public Quaternion rotation;

    /// <summary>It stood on the ground when it was placed.</summary>
    public bool grounded;

    public bool moved;
    public int level;
}

/// <summary>A placed building, as all players of the room see it. Every change replaces it by a new one.</summary>
[NetworkType(255)]
public sealed class BuildingInstance : ISubBean, IPostInject, IHaveId<string>, ISyncEntity
{
    public BuildingState state;

    /// <summary>The piece it was joined to when it was placed.</summary>
    public string? linkedBuildingGuid;

    /// <summary>Who has put it up.</summary>
    public string? owner;

    /// <summary>What shows it here.</summary>
    [NonSerialized] public SceneObject? gameObject;

    [Inject] private IPlayersIdManager? playersIdManager;

    public BuildingInstance()
    {
    }

    public BuildingInstance(BuildingState state, string? linkedBuildingGuid) =>
        (this.state, this.linkedBuildingGuid) = (state, linkedBuildingGuid);

    /// <summary>Whoever makes a new one owns it.</summary>
    public void PostInject()
    {
        if (string.IsNullOrEmpty(owner))
            owner = playersIdManager!.GetLocalPlayerId().ToString();
        // What is saved outlives the scene.
        playersIdManager = null;
    }

    /// <summary>In a request to the host: whatever has this id is to be taken down.</summary>
    internal bool IsGone => string.IsNullOrEmpty(state.buildingName);

    internal static BuildingInstance Gone(string guid) => new(new() { guid = guid, buildingName = "" }, null);

    public string GetId() => state.guid;

    public void SetId(string id) => state.guid = id;

    public bool IsVoid() => !gameObject.IsAlive();

    public bool IsPrefSave() => true;

    public string? GetOwner() => owner;
}

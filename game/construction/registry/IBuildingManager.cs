using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>How much of a resource the buildings of the village contain.</summary>
public readonly record struct BuildingResourceInfo(string ResourceType, int AmountUsed);

/// <summary>
/// All buildings of the world, shared by all players of the room. Calls with an unknown id change nothing and return nothing.
/// </summary>
public interface IBuildingManager
    : IBean, IEventController<OnBuildEvent, OnBuildEventParameters>, IEventController<OnBuildSchemeEvent, OnBuildSchemeEventParameters>
{
    /// <summary>
    /// Places a building and takes its cost. Returns its id; null when it is refused, or when it is a box or a workbench.
    /// </summary>
    /// <param name="grounded">Whether the building stands on the ground.</param>
    /// <param name="moved">Whether the building stood elsewhere before, and so costs nothing.</param>
    /// <param name="linkedBuildingGuid">Id of the piece that the building is joined to, or null.</param>
    string? BuildOnWorldPoint(
        string buildingName, Vector3 point, Quaternion rotation, bool grounded, bool moved, string? linkedBuildingGuid);

    /// <summary>Takes a building down for all players. A box with contents stays.</summary>
    /// <param name="building">The object with the building's <see cref="AnchoredBuilding"/>.</param>
    /// <param name="moved">Whether the building will stand elsewhere. Has no effect at present.</param>
    void RemoveBuilding(SceneObject building, bool removedByMe, bool saveToRemote, bool moved);

    void MoveBuilding(AnchoredBuilding anchoredBuilding, Vector3 newPos);

    /// <param name="rotation">Null to leave the post as it is turned.</param>
    void MoveCurrentBoundaryPost(Vector3 newPos, Quaternion? rotation = null);

    void RemoveCurrentBoundaryPost();

    /// <summary>Id of the last building that this client has taken down, unless it was created again since.</summary>
    string? GetLastDeletedBuildingGuid();

    /// <summary>Whether the local player can pay for the building and may place it.</summary>
    bool IsBuildingAvailable(string buildingName);

    /// <summary>Whether a building of this kind stands.</summary>
    bool HasBuilding(string buildingName);

    /// <summary>Lets players build everything for free.</summary>
    void SetFreeBuild(bool value);

    /// <summary>
    /// Whether one more building of this kind would exceed a resource limit of the village. False while the player is outside.
    /// </summary>
    bool IsResourcesLimitReached(string buildingName);

    IReadOnlyList<BuildingResourceInfo> GetResourcesUsedAmount();

    /// <summary>How much of a resource the buildings contain.</summary>
    int GetResourceUsedAmount(string resourceType);

    /// <summary>
    /// How much of a resource the buildings of the village may contain; 0 while the player is outside, <see cref="int.MaxValue"/> without a
    /// limit.
    /// </summary>
    int GetResourceLimit(string resourceType);

    IReadOnlyList<IBuildingInfo> GetAllBuildings();

    /// <summary>The buildings that the local player has learned to build.</summary>
    List<IBuildingInfo> GetUnlockedBuildings();

    IReadOnlyCollection<BuildingInstance> GetBuildingStates();

    BuildingState GetBuildingStateByGuid(string guid);

    BuildingInstance? GetBuildingById(string guid);

    List<BuildingInstance> GetBuildingByName(string name);

    /// <param name="price">What the player has paid for the level; null for nothing.</param>
    void SetBuildingLevel(string guid, int level, HandOver? price = null);

    int GetBuildingLevel(string guid);

    /// <summary>The piece that shows a building on this client, or null.</summary>
    AnchoredBuilding? GetAnchoredBuildingByGuid(string guid);

    void SaveBuildingSchemes();

    /// <summary>Called by the boundary post when the local player enters or leaves the village.</summary>
    void SetEnteredToVillage(bool enteredToVillage, BoundaryPostTrigger? boundaryPostTrigger);

    /// <summary>Sets whether the piece that is being placed is in the village.</summary>
    void SetBuildingPartEnteredToVillage(bool enteredToVillage, bool refreshPreview);

    /// <summary>Whether the piece that is being placed is in the village.</summary>
    bool IsVillageBuildingAvailable();

    void RegisterBoundaryPost(BoundaryPostTrigger boundaryPost);

    void UnregisterBoundaryPost(BoundaryPostTrigger boundaryPost);

    /// <summary>Whether no building that needs the village stands in the area of the post.</summary>
    bool BoundaryPostCanBeDeleted(BoundaryPostTrigger boundaryPost);

    /// <summary>Whether the village would keep all of its buildings if its post moved here.</summary>
    bool BoundaryPostCanBeMoved(Transform previewTransform);

    IReadOnlyList<BoundaryPostTrigger> GetBoundaryPosts();

    int GetBoundaryPostsCount();

    /// <summary>Teaches the local player a building.</summary>
    void UnlockScheme(string schemeName);

    bool IsSchemeUnlocked(string schemeName);

    void UnlockAllScheme();

    IReadOnlyList<string> GetDefaultBuildingsSchemes();

    /// <summary>Takes down all buildings, including workbenches and boxes. Boxes with contents stay.</summary>
    void RemoveAllBuilding();

    /// <summary>Whether players build everything for free.</summary>
    bool FreeBuild();

    /// <summary>Whether a piece that is being placed stands in the village.</summary>
    bool IsPreviewInVillageArea(AnchoredBuilding preview, bool saveResult);

    Sprite? GetBuildingIcon(string buildingName);

    void GetRecipeImages(string buildingName, out Sprite? bgSprite, out Sprite? iconSprite, bool isSmall);

    /// <summary>Returns the shared position of a building, box or workbench. Its object may be elsewhere while it falls.</summary>
    Vector3? GetBuildingPosition(string guid);

    /// <summary>Moves a building without changing anything else.</summary>
    void ChangeBuildingPosition(string guid, Vector3 position);

    /// <summary>Mesh of the marks at snap points.</summary>
    Mesh? GetAnchorMesh();

    float GetDefaultAnchorScale();

    float GetSelectedAnchorScale();

    float GetDefaultAnchorOpacity();

    float GetSelectedAnchorOpacity();

    /// <summary>How many chests the village may have.</summary>
    int GetAvailableChestsCount();

    bool PlayerChestCanBeBuilt();

    /// <summary>Whether the village can be enlarged, and then have more chests and larger buildings.</summary>
    bool CanVillageGrow();

    /// <summary>Level of the boundary post, starting with 0. Without a post, the level that a new one will have.</summary>
    int GetBoundaryPostLevel();
}

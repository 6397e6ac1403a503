using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>How much of a resource stands in buildings.</summary>
public readonly record struct BuildingResourceInfo(string ResourceType, int AmountUsed);

/// <summary>
/// All that is built in the world, shared by all players of the room. An id that no building has changes nothing, and gives
/// nothing.
/// </summary>
public interface IBuildingManager
    : IBean, IEventController<OnBuildEvent, OnBuildEventParameters>, IEventController<OnBuildSchemeEvent, OnBuildSchemeEventParameters>
{
    /// <summary>Places a building and takes what it costs. Returns its id; none when it is refused, or is a box or a workbench.</summary>
    /// <param name="grounded">It stands on the ground.</param>
    /// <param name="moved">It stood elsewhere before, and costs nothing.</param>
    /// <param name="linkedBuildingGuid">The piece it is joined to.</param>
    string? BuildOnWorldPoint(string buildingName, Vector3 point, Quaternion rotation, bool grounded, bool moved, string? linkedBuildingGuid);

    /// <summary>Takes a building down, for all players. A box that holds something stays.</summary>
    /// <param name="building">The object of its piece.</param>
    /// <param name="moved">It will stand elsewhere, and keeps its level.</param>
    void RemoveBuilding(SceneObject building, bool removedByMe, bool saveToRemote, bool moved);

    void MoveBuilding(AnchoredBuilding anchoredBuilding, Vector3 newPos);

    void MoveCurrentBoundaryPost(Vector3 newPos);

    void RemoveCurrentBoundaryPost();

    /// <summary>The last one that this client has taken down and that is not back.</summary>
    string? GetLastDeletedBuildingGuid();

    /// <summary>The local player has what it costs, and may place it.</summary>
    bool IsBuildingAvailable(string buildingName);

    /// <summary>One of the kind stands.</summary>
    bool HasBuilding(string buildingName);

    /// <summary>Lets everything be built for nothing.</summary>
    void SetFreeBuild(bool value);

    /// <summary>With one more of the kind, the village would use more of something than it may.</summary>
    bool IsResourcesLimitReached(string buildingName);

    IReadOnlyList<BuildingResourceInfo> GetResourcesUsedAmount();

    /// <summary>How much of a resource stands in buildings.</summary>
    int GetResourceUsedAmount(string resourceType);

    /// <summary>How much of it the village may build with; 0 outside of it.</summary>
    int GetResourceLimit(string resourceType);

    IReadOnlyList<IBuildingInfo> GetAllBuildings();

    /// <summary>What the local player has learned to build.</summary>
    List<IBuildingInfo> GetUnlockedBuildings();

    IReadOnlyCollection<BuildingInstance> GetBuildingStates();

    BuildingState GetBuildingStateByGuid(string guid);

    BuildingInstance? GetBuildingById(string guid);

    /// <summary>All of a kind.</summary>
    List<BuildingInstance> GetBuildingByName(string name);

    /// <param name="price">What the player has paid for it.</param>
    void SetBuildingLevel(string guid, int level, HandOver? price = null);

    int GetBuildingLevel(string guid);

    /// <summary>The piece that shows a building here.</summary>
    AnchoredBuilding? GetAnchoredBuildingByGuid(string guid);

    void SaveBuildingSchemes();

    /// <summary>Told by the boundary post: the local player has come into the village, or left it.</summary>
    void SetEnteredToVillage(bool enteredToVillage, BoundaryPostTrigger? boundaryPostTrigger);

    /// <summary>The same of the piece that is being placed.</summary>
    void SetBuildingPartEnteredToVillage(bool enteredToVillage, bool refreshPreview);

    /// <summary>The piece that is being placed is in the village.</summary>
    bool IsVillageBuildingAvailable();

    void RegisterBoundaryPost(BoundaryPostTrigger boundaryPost);

    void UnregisterBoundaryPost(BoundaryPostTrigger boundaryPost);

    /// <summary>Nothing stands in its village any more.</summary>
    bool BoundaryPostCanBeDeleted(BoundaryPostTrigger boundaryPost);

    /// <summary>All of the village would still be in it.</summary>
    bool BoundaryPostCanBeMoved(Transform previewTransform);

    IReadOnlyList<BoundaryPostTrigger> GetBoundaryPosts();

    int GetBoundaryPostsCount();

    /// <summary>Teaches the local player to build something.</summary>
    void UnlockScheme(string schemeName);

    bool IsSchemeUnlocked(string schemeName);

    void UnlockAllScheme();

    IReadOnlyList<string> GetDefaultBuildingsSchemes();

    /// <summary>Workbenches and boxes too. Boxes with something in them stay.</summary>
    void RemoveAllBuilding();

    /// <summary>Everything can be built for nothing.</summary>
    bool FreeBuild();

    /// <summary>A piece that is being placed stands in the village.</summary>
    bool IsPreviewInVillageArea(AnchoredBuilding preview, bool saveResult);

    Sprite? GetBuildingIcon(string buildingName);

    /// <summary>How the recipe of a building looks as an item.</summary>
    void GetRecipeImages(string buildingName, out Sprite? bgSprite, out Sprite? iconSprite, bool isSmall);

    /// <summary>Only its place changes.</summary>
    void ChangeBuildingPosition(string guid, Vector3 position);

    /// <summary>What marks a snap point.</summary>
    Mesh? GetAnchorMesh();

    float GetDefaultAnchorScale();

    float GetSelectedAnchorScale();

    float GetDefaultAnchorOpacity();

    float GetSelectedAnchorOpacity();

    /// <summary>How many chests the village may have.</summary>
    int GetAvailableChestsCount();

    bool PlayerChestCanBeBuilt();

    /// <summary>Counts from 0.</summary>
    int GetBoundaryPostLevel();
}

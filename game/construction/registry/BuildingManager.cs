using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing is built yet.</summary>
[Singleton]
public sealed class BuildingManager : Component, IBuildingManager, IAbsent
{
    public string? BuildOnWorldPoint(
        string buildingName, Vector3 point, Quaternion rotation, bool grounded, bool moved, string? linkedBuildingGuid) => null;

    public void RemoveBuilding(SceneObject building, bool removedByMe, bool saveToRemote, bool moved) { }

    public void MoveBuilding(AnchoredBuilding anchoredBuilding, Vector3 newPos) { }

    public void MoveCurrentBoundaryPost(Vector3 newPos) { }

    public void RemoveCurrentBoundaryPost() { }

    public string? GetLastDeletedBuildingGuid() => null;

    public bool IsBuildingAvailable(string buildingName) => false;

    public bool HasBuilding(string buildingName) => false;

    public void SetFreeBuild(bool value) { }

    public bool IsResourcesLimitReached(string buildingName) => false;

    public IReadOnlyList<BuildingResourceInfo> GetResourcesUsedAmount() => [];

    public int GetResourceUsedAmount(string resourceType) => 0;

    public int GetResourceLimit(string resourceType) => 0;

    public IReadOnlyList<IBuildingInfo> GetAllBuildings() => [];

    public List<IBuildingInfo> GetUnlockedBuildings() => [];

    public IReadOnlyCollection<BuildingInstance> GetBuildingStates() => [];

    public BuildingState GetBuildingStateByGuid(string guid) => default;

    public BuildingInstance? GetBuildingById(string guid) => null;

    public List<BuildingInstance> GetBuildingByName(string name) => [];

    public void SetBuildingLevel(string guid, int level) { }

    public int GetBuildingLevel(string guid) => 0;

    public AnchoredBuilding? GetAnchoredBuildingByGuid(string guid) => null;

    public void SaveBuildingSchemes() { }

    public void SetEnteredToVillage(bool enteredToVillage, BoundaryPostTrigger? boundaryPostTrigger) { }

    public void SetBuildingPartEnteredToVillage(bool enteredToVillage, bool refreshPreview) { }

    public bool IsVillageBuildingAvailable() => false;

    public void RegisterBoundaryPost(BoundaryPostTrigger boundaryPost) { }

    public void UnregisterBoundaryPost(BoundaryPostTrigger boundaryPost) { }

    public bool BoundaryPostCanBeDeleted(BoundaryPostTrigger boundaryPost) => false;

    public bool BoundaryPostCanBeMoved(Transform previewTransform) => false;

    public IReadOnlyList<BoundaryPostTrigger> GetBoundaryPosts() => [];

    public int GetBoundaryPostsCount() => 0;

    public void UnlockScheme(string schemeName) { }

    public bool IsSchemeUnlocked(string schemeName) => false;

    public void UnlockAllScheme() { }

    public IReadOnlyList<string> GetDefaultBuildingsSchemes() => [];

    public void RemoveAllBuilding() { }

    public bool FreeBuild() => false;

    public bool IsPreviewInVillageArea(AnchoredBuilding preview, bool saveResult) => false;

    public Sprite? GetBuildingIcon(string buildingName) => null;

    public void GetRecipeImages(string buildingName, out Sprite? bgSprite, out Sprite? iconSprite, bool isSmall) =>
        (bgSprite, iconSprite) = (null, null);

    public void ChangeBuildingPosition(string guid, Vector3 position) { }

    public Mesh? GetAnchorMesh() => null;

    public float GetDefaultAnchorScale() => 0;

    public float GetSelectedAnchorScale() => 0;

    public float GetDefaultAnchorOpacity() => 0;

    public float GetSelectedAnchorOpacity() => 0;

    public int GetAvailableChestsCount() => 0;

    public bool PlayerChestCanBeBuilt() => false;

    public int GetBoundaryPostLevel() => 0;

    public void AddListener<TA>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TA : OnBuildEvent { }

    public void RemoveListener<TR>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TR : OnBuildEvent { }

    public void AddListener<TA>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TA : OnBuildSchemeEvent { }

    public void RemoveListener<TR>(Action<OnBuildSchemeEventParameters> action, EventContextType eventContextType)
        where TR : OnBuildSchemeEvent { }
}

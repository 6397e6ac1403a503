using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>How firmly each piece stands, and what falls when another one goes.</summary>
public interface IBuildingsSolver : IPostResolved, IBean
{
    /// <summary>A placed piece has come. What weighs nothing needs no support, and is none.</summary>
    void RegisterBuilding(AnchoredBuilding anchoredBuilding, bool doNotSolve);

    void UnregisterBuilding(AnchoredBuilding anchoredBuilding);

    /// <summary>Finds out how firmly everything stands.</summary>
    /// <param name="destroyUnstableObjects">What nothing holds any more comes down.</param>
    /// <param name="rootBuilding">A piece that is being placed, to be judged with the others.</param>
    void SolveBuildings(bool destroyUnstableObjects, bool refreshAnchors, AnchoredBuilding? rootBuilding);

    /// <summary>What would come down with a piece that is taken away.</summary>
    IReadOnlyList<AnchoredBuilding> FindFalling(AnchoredBuilding taken);

    /// <summary>How firmly one piece stands, from what its neighbours are known to do.</summary>
    void SolveBuilding(AnchoredBuilding anchoredBuilding);

    /// <summary>Two buildings hold each other.</summary>
    /// <param name="sendToRemote">Tells the other players.</param>
    void LinkBuildings(string rootBuildingGuid, string leafBuildingGuid, bool sendToRemote);

    List<AnchoredBuilding> GetBuildingNeighbours(AnchoredBuilding anchoredBuilding);

    IBuildingManager GetBuildingManager();
}

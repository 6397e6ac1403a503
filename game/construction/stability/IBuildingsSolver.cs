using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Works out how firmly each piece stands, and what falls when another one goes.</summary>
public interface IBuildingsSolver : IPostResolved, IBean
{
    /// <summary>Adds a placed piece. Pieces without mass need no support and give none.</summary>
    void RegisterBuilding(AnchoredBuilding anchoredBuilding, bool doNotSolve);

    void UnregisterBuilding(AnchoredBuilding anchoredBuilding);

    /// <summary>
    /// Works out the stability of a piece, and takes down pieces without support if asked. The stability of all other pieces is always up
    /// to date.
    /// </summary>
    /// <param name="destroyUnstableObjects">Whether to take down all pieces that have lost their support.</param>
    /// <param name="rootBuilding">The piece to judge, usually a preview, or null.</param>
    void SolveBuildings(bool destroyUnstableObjects, bool refreshAnchors, AnchoredBuilding? rootBuilding);

    /// <summary>Returns the pieces that would fall if this one were taken away.</summary>
    IReadOnlyList<AnchoredBuilding> FindFalling(AnchoredBuilding taken);

    /// <summary>Takes down a new piece that was joined to one that is gone, unless others support it.</summary>
    void TakeDownIfFalling(AnchoredBuilding piece);

    /// <summary>Works out how firmly one piece stands, from the stability of its neighbours.</summary>
    void SolveBuilding(AnchoredBuilding anchoredBuilding);

    /// <summary>Links two buildings, so that each supports the other.</summary>
    /// <param name="sendToRemote">Whether to tell the other players.</param>
    void LinkBuildings(string rootBuildingGuid, string leafBuildingGuid, bool sendToRemote);

    List<AnchoredBuilding> GetBuildingNeighbours(AnchoredBuilding anchoredBuilding);

    IBuildingManager GetBuildingManager();
}

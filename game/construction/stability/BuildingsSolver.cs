using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Building;

[Singleton]
[PostResolveDependency(typeof(IBuildingManager))]
public sealed class BuildingsSolver : Component, IBuildingsSolver, IRoomEventTarget
{
    /// <summary>How far below a piece its support may be, in metres.</summary>
    private const float SupportDepth = 1;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly TouchGrid touching = new();
    private readonly List<AnchoredBuilding> touched = [];
    private readonly List<RayHit> hits = [];

    /// <summary>Pieces that have lost a neighbour since the last search for falling pieces.</summary>
    private readonly HashSet<AnchoredBuilding> doubtful = [];

    // Loaded on first use: the pieces of a saved world are registered before this component has started.
    private SupportLinks Links => field ??= new(preferenceManager);

    public void PostResolved() => Engine.Rooms.AddTarget(this);

    public IBuildingManager GetBuildingManager() => buildingManager;

    public void RegisterBuilding(AnchoredBuilding anchoredBuilding, bool doNotSolve)
    {
        if (anchoredBuilding.IsPreview)
            return;
        touching.Find(anchoredBuilding.Placed, touched);
        // The linked building may not exist yet, as records arrive in any order.
        if (anchoredBuilding.LinkedBuildingGuid is { Length: > 0 } linked)
            Links.Add(anchoredBuilding.Guid, linked);
        foreach (var guid in Links.Of(anchoredBuilding.Guid))
            if (buildingManager.GetAnchoredBuildingByGuid(guid) is { } other && !touched.Contains(other))
                touched.Add(other);
        foreach (var neighbour in touched)
            if (neighbour != anchoredBuilding && !anchoredBuilding.Neighbours.Contains(neighbour))
                Join(anchoredBuilding, neighbour);
        touching.Add(anchoredBuilding);
        anchoredBuilding.Carries = anchoredBuilding is { Mass: > 0, PartType: not (PartType.None or PartType.BoundaryPost) }
            && !anchoredBuilding.IsFurniture() && !anchoredBuilding.Plan.IsFence;
        if (!doNotSolve)
            SolveBuilding(anchoredBuilding);
    }

    public void UnregisterBuilding(AnchoredBuilding anchoredBuilding)
    {
        touching.Remove(anchoredBuilding);
        Links.Forget(anchoredBuilding.Guid);
        doubtful.Remove(anchoredBuilding);
        var left = anchoredBuilding.Neighbours.ToArray();
        anchoredBuilding.Neighbours.Clear();
        anchoredBuilding.Carries = false;
        foreach (var neighbour in left)
        {
            neighbour.Neighbours.Remove(anchoredBuilding);
            if (neighbour.Mass > 0)
                doubtful.Add(neighbour);
        }
        Stability.Recompute(left.Where(neighbour => neighbour.Carrier == anchoredBuilding));
    }

    public void SolveBuildings(bool destroyUnstableObjects, bool refreshAnchors, AnchoredBuilding? rootBuilding)
    {
        if (rootBuilding is not null)
            SolveBuilding(rootBuilding);
        if (destroyUnstableObjects)
            DestroyUnstableObjects();
    }

    public IReadOnlyList<AnchoredBuilding> FindFalling(AnchoredBuilding taken) =>
        taken.Mass > 0 ? FindFloating(taken.Neighbours.Where(neighbour => neighbour.Mass > 0), taken) : [];

    public void TakeDownIfFalling(AnchoredBuilding piece)
    {
        // Furniture on a floor falls by itself.
        if (piece.PartType == PartType.WallFurniture || piece.Mass > 0 && FindFloating([piece]).Count > 0)
            buildingManager.RemoveBuilding(piece.SceneObject, removedByMe: false, saveToRemote: true, moved: false);
    }

    public void SolveBuilding(AnchoredBuilding anchoredBuilding)
    {
        if (!anchoredBuilding.IsPreview)
        {
            // Neighbours without support may stand on this piece now.
            Stability.Recompute(anchoredBuilding.Neighbours.Where(neighbour => neighbour.Carrier is null && !Stability.IsFirm(neighbour))
                .Append(anchoredBuilding));
            return;
        }
        touching.Find(anchoredBuilding.Placed, anchoredBuilding.Neighbours);
        Stability.Compute(anchoredBuilding);
    }

    public void LinkBuildings(string rootBuildingGuid, string leafBuildingGuid, bool sendToRemote)
    {
        if (sendToRemote)
            Engine.Rooms.Raise(
                NetworkEventCodes.LinkBuildings, new[] { rootBuildingGuid, leafBuildingGuid }, Receivers.Others, EventCache.ForRoom);
        // A guest's own building doesn't exist until the room confirms it. Its record holds the link meanwhile.
        if (buildingManager.GetAnchoredBuildingByGuid(rootBuildingGuid) is not { } root
            || buildingManager.GetAnchoredBuildingByGuid(leafBuildingGuid) is not { } leaf || root == leaf)
            return;
        Links.Add(rootBuildingGuid, leafBuildingGuid);
        if (root.Neighbours.Contains(leaf))
            return;
        Join(root, leaf);
        Stability.Recompute([root, leaf]);
    }

    public List<AnchoredBuilding> GetBuildingNeighbours(AnchoredBuilding anchoredBuilding) =>
        [.. anchoredBuilding.Neighbours.Where(neighbour => neighbour.IsActive)];

    public void OnEvent(RoomEvent raised)
    {
        if (raised is { Code: NetworkEventCodes.LinkBuildings, Content: object?[] and [string root, string leaf] })
            LinkBuildings(root, leaf, sendToRemote: false);
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private static void Join(AnchoredBuilding one, AnchoredBuilding other)
    {
        one.Neighbours.Add(other);
        other.Neighbours.Add(one);
    }

    private void DestroyUnstableObjects()
    {
        var falling = FindFloating([.. doubtful.Where(piece => piece.IsAlive())]);
        doubtful.Clear();
        foreach (var piece in falling)
            if (piece.IsAlive())
                buildingManager.RemoveBuilding(piece.SceneObject, removedByMe: false, saveToRemote: true, moved: false);
        doubtful.Clear();
    }

    /// <summary>Returns all pieces without support among those that are connected with the given ones.</summary>
    /// <param name="taken">Treated as if it were gone already.</param>
    private List<AnchoredBuilding> FindFloating(IEnumerable<AnchoredBuilding> doubtful, AnchoredBuilding? taken = null)
    {
        var (falling, seen) = (new List<AnchoredBuilding>(), new HashSet<AnchoredBuilding>());
        foreach (var piece in doubtful)
            if (!seen.Contains(piece) && FindFloating(piece, seen, taken) is { } floating)
                falling.AddRange(floating);
        return falling;
    }

    /// <summary>Returns all pieces that are connected with the first one, or null if any of them has support.</summary>
    private List<AnchoredBuilding>? FindFloating(AnchoredBuilding first, HashSet<AnchoredBuilding> seen, AnchoredBuilding? taken)
    {
        var together = new HashSet<AnchoredBuilding> { first };
        if (taken is not null)
            together.Add(taken);
        var found = new List<AnchoredBuilding> { first };
        for (var i = 0; i < found.Count; i++)
        {
            if (found[i].IsGrounded)
                return null;
            foreach (var neighbour in found[i].Neighbours)
                if (neighbour.Carries && together.Add(neighbour))
                    found.Add(neighbour);
        }
        seen.UnionWith(together);
        if (found.Exists(piece => StandsOnOthers(piece, together)))
            return null;
        // Fences support nothing, and fall with the piece that they stand on.
        found.AddRange(found.Where(piece => piece.Carries).SelectMany(piece => piece.Neighbours)
            .Where(fence => fence is { Mass: > 0, Carries: false, IsGrounded: false } && fence != taken && seen.Add(fence)).ToArray());
        return found;
    }

    /// <summary>Whether a piece outside the falling group supports this one from right below. Doors hang in their wall instead.</summary>
    private bool StandsOnOthers(AnchoredBuilding piece, HashSet<AnchoredBuilding> falling)
    {
        if (piece.PartType == PartType.Door)
            return false;
        Engine.Physics.RaycastAll(piece.Transform.Position, -Vector3.UnitY, hits, SupportDepth, Engine.Layers.Mask(GameLayers.Building));
        return hits.Exists(hit =>
            hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { Carries: true } below && !falling.Contains(below));
    }
}

using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Moves buildings on bare ground with it when the ground changes, and lifts those that would be buried. The host does so for all players.
/// A guest moves only what he sees, as the host may be too far away to have the land loaded.
/// </summary>
internal sealed class GroundFollowers : ISubBean
{
    /// <summary>A building within this many metres of the ground stands on it.</summary>
    private const float GroundTolerance = 0.05f;

    /// <summary>
    /// Buildings that are less than this too high or too low stay where they are, in metres. Saves round all places, so a building on the
    /// ground can be a little too low after a restart.
    /// </summary>
    private const float MinMove = 0.01f;

    /// <summary>Height above and below zero in which pieces are searched, in metres.</summary>
    private const float SearchHeight = 100;

    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private readonly NearbyPieces nearby = new(GameEngine.Current);
    private readonly List<Collider> colliders = [];
    private readonly List<RayHit> hits = [];

    /// <param name="area">The area in which heights change.</param>
    /// <param name="bend">Changes the heights.</param>
    public void Follow(LandTerrain land, in LandRect area, Action bend)
    {
        var pieces = FindPieces(land, area);
        bend();
        foreach (var (piece, isOn) in pieces)
        {
            if (NewPlace(land, piece.Transform.Position, isOn) is not { } place)
                continue;
            if (engine.Rooms.IsMaster)
                buildingManager.ChangeBuildingPosition(piece.Guid, place);
            else
                piece.Transform.Position = place;
        }
    }

    private List<(AnchoredBuilding Piece, bool IsOn)> FindPieces(LandTerrain land, in LandRect area)
    {
        var middle = new Vector3(area.X + area.Width / 2, 0, area.Z + area.Depth / 2);
        engine.Physics.OverlapBox(
            middle, new(area.Width, 2 * SearchHeight, area.Depth), Quaternion.Identity, colliders, engine.Layers.Mask(GameLayers.Building));
        var found = new List<(AnchoredBuilding, bool)>();
        foreach (var piece in colliders.Select(collider => collider.SceneObject.GetAbove<AnchoredBuilding>()).Distinct())
            if (piece is { IsPreview: false, Guid.Length: > 0, PartType: PartType.None or PartType.FloorFurniture or PartType.BoundaryPost }
                && IsAbove(land, piece.Transform.Position))
                found.Add((piece, IsOn(land, piece)));
        return found;
    }

    private static bool IsAbove(LandTerrain land, Vector3 place) =>
        land.Tile.Rect.Contains(place.X, place.Z) && place.Y > land.HeightAt(place.X, place.Z) - GroundTolerance;

    /// <summary>Whether a building stands on the ground itself, not on a floor of the same height.</summary>
    private bool IsOn(LandTerrain land, AnchoredBuilding piece)
    {
        var place = piece.Transform.Position;
        if (place.Y > land.HeightAt(place.X, place.Z) + GroundTolerance)
            return false;
        engine.Physics.RaycastAll(place + Vector3.UnitY * 2 * GroundTolerance, -Vector3.UnitY, hits, 3 * GroundTolerance,
            engine.Layers.Mask(GameLayers.Building));
        foreach (var hit in hits)
            if (MathF.Abs(hit.Point.Y - place.Y) < GroundTolerance && !hit.Collider.SceneObject.IsWithin(piece.SceneObject))
                return false;
        return true;
    }

    /// <summary>Returns where a building stands after the ground has changed; null if it stays.</summary>
    private Vector3? NewPlace(LandTerrain land, Vector3 place, bool isOn)
    {
        var ground = land.HeightAt(place.X, place.Z);
        return ground > place.Y + MinMove || (isOn && ground < place.Y - MinMove) ? nearby.LieOn(place with { Y = ground }) : null;
    }
}

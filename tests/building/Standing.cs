using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Tests.Building;

/// <summary>A piece at a place, with everything that is known about it.</summary>
internal sealed record Standing(BuildingPiece Piece, Vector3 Position, float Yaw)
{
    public Placed Placed => new(Piece.Plan, Position, Yaw);

    public Vector3 ToWorld(Vector3 place) => Placed.ToWorld(place);

    /// <summary>Returns where a piece snaps to another one, or null if it does not.</summary>
    public static Standing? Join(
        BuildingPiece piece, Standing target, Vector3 hit, Vector3 normal, Func<Vector3, Standing?> below, float turned = 0) =>
        Snapping.Find(piece.Plan, target.Placed, hit, normal, place => below(place)?.Placed, turned) is { Piece: var found }
            ? new(piece, found.Position, found.Yaw) : null;
}

using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>How the pieces of one kind join others. Shared by all pieces of the kind.</summary>
public sealed record PiecePlan(PartType Kind)
{
    /// <summary>Points nearer to each other than this count as the same, in metres.</summary>
    public const float Touching = 0.1f;

    /// <summary>The snap points of the piece. Other pieces join there, and pieces that share a point are neighbours.</summary>
    public IReadOnlyList<SnapPoint> Points { get; init; } = [];

    /// <summary>The types of points on other pieces that this one snaps to.</summary>
    public IReadOnlyList<AnchorType> SnapsTo { get; init; } = [];

    public RotationType Turns { get; init; }

    /// <summary>How far above the ground the piece is placed, in metres.</summary>
    public float Raised { get; init; }

    /// <summary>Whether a floor joins a wall on the side that the player looks at. Other floors go right above the floor below.</summary>
    public bool SnapsToAimedSide { get; init; }

    /// <summary>The load on the supports of the piece. A piece with 0 needs no support and gives none.</summary>
    public float Mass { get; init; }

    /// <summary>The highest stability that the piece can have.</summary>
    public float Strength { get; init; }

    /// <summary>Whether the piece is a floor to stand on. Fences have the same type, but no floor points.</summary>
    public bool IsRealFloor
    {
        get
        {
            if (Kind == PartType.Floor)
                foreach (var point in Points)
                    if (point.Group == SnapGroup.Floor)
                        return true;
            return false;
        }
    }

    public bool IsFence => Kind == PartType.Floor && !IsRealFloor;

    /// <summary>The places of the snap points, without duplicates.</summary>
    public IReadOnlyList<Vector3> Places { get => field ??= Distinct(Points); } = null!;

    private static List<Vector3> Distinct(IEnumerable<SnapPoint> points)
    {
        var places = new List<Vector3>();
        foreach (var point in points)
            if (!places.Exists(place => Vector3.DistanceSquared(place, point.Place) < Touching * Touching))
                places.Add(point.Place);
        return places;
    }
}

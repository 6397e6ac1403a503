using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>How pieces of a kind meet others. All of the kind share it.</summary>
public sealed record PiecePlan(PartType Kind)
{
    /// <summary>Points nearer to each other than this are one: metres.</summary>
    public const float Touching = 0.1f;

    /// <summary>Where others join it, and where it tells its neighbours.</summary>
    public IReadOnlyList<SnapPoint> Points { get; init; } = [];

    /// <summary>The points of others that it looks for.</summary>
    public IReadOnlyList<AnchorType> SnapsTo { get; init; } = [];

    public RotationType Turns { get; init; }

    /// <summary>Metres by which it stands higher than the ground one points at.</summary>
    public float Raised { get; init; }

    /// <summary>
    /// A floor that joins a wall on the side one looks at. Others lie down over the floor that is straight below.
    /// </summary>
    public bool JoinsTheSideSeen { get; init; }

    /// <summary>What its supports have to carry; 0 needs none, and carries nothing.</summary>
    public float Mass { get; init; }

    /// <summary>The most stability that it can have.</summary>
    public float Strength { get; init; }

    /// <summary>A floor to stand on. Fences are of the same kind.</summary>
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

    /// <summary>Its points, those that lie together counted once.</summary>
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

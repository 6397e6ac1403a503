using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What the player looks at.</summary>
/// <param name="Target">The piece there, or none.</param>
/// <param name="Hit">Where that is; the ground below it, when he looks at the horizon.</param>
/// <param name="Eye">Where he stands.</param>
/// <param name="From">Where his look comes from.</param>
/// <param name="Way">Of his look.</param>
internal readonly record struct Aim(AnchoredBuilding? Target, Vector3 Hit, Vector3 Normal, Vector3 Eye, Vector3 From, Vector3 Way)
{
    /// <summary>As far along his look as what he looks at.</summary>
    public Vector3 Point => From + Way * Vector3.Distance(From, Hit);

    /// <summary>Metres between a place and the line along which he looks.</summary>
    public float AwayFrom(Vector3 place) => Vector3.Cross(place - From, Way).Length();
}

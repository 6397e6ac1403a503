using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Where the player looks.</summary>
/// <param name="Target">The piece that the player looks at, or null.</param>
/// <param name="Hit">The point that the player looks at, or the ground below when he looks at the horizon.</param>
/// <param name="Eye">Position of the player.</param>
/// <param name="From">Position of the camera.</param>
/// <param name="Way">Direction in which the player looks.</param>
internal readonly record struct Aim(AnchoredBuilding? Target, Vector3 Hit, Vector3 Normal, Vector3 Eye, Vector3 From, Vector3 Way)
{
    /// <summary>The point on the line of sight that is as far from the camera as <see cref="Hit"/>.</summary>
    public Vector3 Point => From + Way * Vector3.Distance(From, Hit);

    /// <summary>Distance between a place and the line of sight, in metres.</summary>
    public float AwayFrom(Vector3 place) => Vector3.Cross(place - From, Way).Length();
}

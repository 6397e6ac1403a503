using System.Numerics;

namespace Drelan.Engine;

/// <summary>Where a ray or a moving box met a collider.</summary>
/// <param name="Normal">Normal of the surface, on the side that was hit.</param>
/// <param name="Distance">Distance from the origin, in metres.</param>
public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

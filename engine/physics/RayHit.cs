using System.Numerics;

namespace Drelan.Engine;

/// <summary>Where a ray or a moving box met a collider.</summary>
/// <param name="Normal">Of the surface, towards where the ray came from.</param>
/// <param name="Distance">Metres from the origin.</param>
public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

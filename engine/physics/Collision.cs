using System.Numerics;

namespace Drelan.Engine;

/// <summary>A contact of two solid colliders, as seen by one of them.</summary>
/// <param name="Other">The collider that was touched.</param>
/// <param name="Point">Place of the contact in the world. Zero when the contact ends.</param>
/// <param name="Normal">Normal of the other collider's surface, towards this collider. Zero when the contact ends.</param>
/// <param name="RelativeVelocity">Velocity of this collider relative to the other one, before the physics step that brought them together.
/// Zero when the contact ends.</param>
public readonly record struct Collision(Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity);

using System.Numerics;

namespace Drelan.Engine;

/// <summary>A touch of two solid colliders, as one of them sees it.</summary>
/// <param name="Other">The collider that was touched.</param>
/// <param name="Point">In the world. Zero when the touch ends.</param>
/// <param name="Normal">Of the other's surface, towards this one. Zero when the touch ends.</param>
/// <param name="RelativeVelocity">This one's velocity as seen from the other, from before the physics step that brought them together.</param>
public readonly record struct Collision(Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity);

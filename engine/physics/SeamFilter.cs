using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// Lets round shapes slide over floors made of boxes. Where two boxes meet, the edge of the next box would push back a little. So
/// a contact that is nearly on a face counts as one with the whole plane of that face.
/// </summary>
internal sealed class SeamFilter : INarrowPhaseFilter
{
    /// <summary>Smallest share of a contact's normal along a face's normal for which the contact counts as one with that face.</summary>
    private const float NearlyFace = 0.75f;

    /// <summary>Metres. A shape that is deeper below the face has hit the side of the box.</summary>
    private const float HighestStep = 0.06f;

    public bool Filter(
        RigidBodyShape shapeA, RigidBodyShape shapeB, ref JVector pointA, ref JVector pointB, ref JVector normal, ref float penetration)
    {
        var (one, other) = ((ColliderShape)shapeA, (ColliderShape)shapeB);
        if (IsRound(one) && other.OriginalShape is BoxShape)
        {
            if (FindFace(one, other, -(Vector3)normal, out var point, out var face, out var depth))
                (pointA, pointB, normal, penetration) = (point, point + face * depth, -face, depth);
        }
        else if (IsRound(other) && one.OriginalShape is BoxShape)
        {
            if (FindFace(other, one, normal, out var point, out var face, out var depth))
                (pointB, pointA, normal, penetration) = (point, point + face * depth, face, depth);
        }
        return true;
    }

    private static bool IsRound(ColliderShape shape) => shape.OriginalShape is CapsuleShape or SphereShape;

    /// <param name="outwards">The contact's normal, away from the box.</param>
    /// <param name="point">The round shape's deepest point below the face.</param>
    private static bool FindFace(
        ColliderShape round, ColliderShape box, Vector3 outwards, out Vector3 point, out Vector3 face, out float depth)
    {
        (point, face, depth) = (default, default, 0);
        ref var data = ref box.RigidBody!.Data;
        var turn = Quaternion.Concatenate(box.Rotation, data.Orientation);
        var local = Vector3.Transform(outwards, Quaternion.Conjugate(turn));
        var half = (Vector3)((BoxShape)box.OriginalShape).Size / 2;
        var axis = MathF.Abs(local.Y) > NearlyFace ? 1 : MathF.Abs(local.X) > NearlyFace ? 0 : 2;
        if (MathF.Abs(local[axis]) <= NearlyFace)
            return false;
        var localFace = Vector3.Zero;
        localFace[axis] = MathF.Sign(local[axis]);
        face = Vector3.Transform(localFace, turn);
        point = round.Farthest(-face);
        var middle = (Vector3)data.Position + Vector3.Transform(box.Position, data.Orientation);
        depth = half[axis] - Vector3.Dot(point - middle, face);
        return depth is >= 0 and <= HighestStep;
    }
}

using System.Numerics;
using static Drelan.Engine.Bones;

namespace Drelan.Engine;

/// <summary>Bends a limb of two bones, an arm or a leg, so that its end reaches a target (inverse kinematics).</summary>
internal static class Limb
{
    /// <param name="first">The upper arm or thigh. The next two bones are forearm and hand, or shin and foot.</param>
    /// <param name="pole">Direction in which the elbow or knee points.</param>
    /// <param name="restPole">1 if the joint bends forward, -1 if it bends back.</param>
    public static void Reach(Rig rig, int first, Vector3 top, Vector3 target, Vector3 pole, float restPole, Span<Quaternion> turns,
        Span<Vector3> places)
    {
        var upper = rig.Length(first);
        var lower = rig.Length(first + 1);
        var direction = target - top;
        var length = direction.Length();
        direction = length < 1e-4f ? -Vector3.UnitY : direction / length;
        length = Math.Clamp(length, MathF.Abs(upper - lower) + 0.01f, (upper + lower) * 0.999f);

        var along = (length * length + upper * upper - lower * lower) / (2 * length);
        var outwards = MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        pole -= direction * Vector3.Dot(pole, direction);
        pole = pole.LengthSquared() < 1e-6f ? Vector3.UnitZ : Vector3.Normalize(pole);

        var middle = top + direction * along + pole * outwards;
        var end = top + direction * length;
        var rest = rig.LimbFrames ??= RestFrames(rig);
        // Both bones turn about one axis. Otherwise, the lower bone of a tightly folded limb would suddenly be twisted round.
        var axis = Vector3.Cross(-direction, pole * restPole);
        turns[first] = Frame(Vector3.Normalize(middle - top), axis) * rest[first];
        turns[first + 1] = Frame(Vector3.Normalize(end - middle), axis) * rest[first + 1];
        places[first] = top;
        places[first + 1] = middle;
        places[first + 2] = end;
    }

    /// <summary>
    /// Returns the rotation that points a bone in a direction. At rest, bones hang along -y with the front of their joint on +z.
    /// </summary>
    /// <param name="x">The axis about which the joint bends, at a right angle to the direction.</param>
    private static Quaternion Frame(Vector3 direction, Vector3 x)
    {
        var y = -direction;
        var z = Vector3.Cross(x, y);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    private static Quaternion[] RestFrames(Rig rig)
    {
        var frames = new Quaternion[Count];
        foreach (var first in (int[])[ArmL, ArmR, ThighL, ThighR])
        {
            var pole = rig.Kind == RigKind.Winged && first < ThighL ? Vector3.UnitY : Vector3.UnitZ;
            for (var bone = first; bone < first + 2; bone++)
            {
                var direction = Vector3.Normalize(rig[bone + 1] - rig[bone]);
                frames[bone] = Quaternion.Inverse(Frame(direction, Vector3.Normalize(Vector3.Cross(-direction, pole))));
            }
        }
        return frames;
    }
}

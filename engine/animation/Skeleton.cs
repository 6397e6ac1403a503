using System.Numerics;
using static Drelan.Engine.Bones;

namespace Drelan.Engine;

/// <summary>
/// The bones of one figure. <see cref="Solve"/> computes their positions and rotations from a pose. Hands and feet have their
/// targets in arm and leg lengths, so one clip fits tall and small figures.
/// </summary>
public sealed class Skeleton(Rig rig)
{
    /// <summary>Share of its span that a wing loses when it is folded. A folded wing is also turned down.</summary>
    private const float FoldedShorter = 0.62f;

    /// <summary>
    /// Where the left elbow points while the hand grips a shaft in front of the right one. If it pointed back, it would be in the chest.
    /// </summary>
    private static readonly Vector3 elbowInFront = new(-1, -0.3f, 0.6f);

    private readonly Quaternion[] turns = new Quaternion[Count];
    private readonly Vector3[] places = new Vector3[Count];

    public Rig Rig { get; } = rig;

    /// <summary>Height of the ground under the left foot, in metres above the figure's position.</summary>
    public float GroundL { get; set; }

    public float GroundR { get; set; }

    /// <summary>The ground's normal in the figure's own space. The feet lie flat on it.</summary>
    public Vector3 GroundNormal { get; set; } = Vector3.UnitY;

    /// <summary>
    /// The ground as a plane in the figure's space: rise per metre along x, height at the figure's origin, rise per metre along z.
    /// </summary>
    public Vector3 Slope { get; private set; }

    public Vector3 Place(int bone) => places[bone];

    public Quaternion Turn(int bone) => turns[bone];

    /// <summary>
    /// Fits the figure to a slope. An upright figure puts each foot on it; any other body lies along it, with upright legs.
    /// </summary>
    /// <param name="slope">The ground, as in <see cref="Slope"/>.</param>
    public void StandOn(Vector3 slope)
    {
        Slope = slope;
        if (Rig.Kind != RigKind.Upright)
            return;
        (GroundL, GroundR) = (RiseAt(places[FootL]), RiseAt(places[FootR]));
        GroundNormal = Vector3.Normalize(new(-slope.X, 1, -slope.Z));
    }

    public void Solve(ReadOnlySpan<float> pose)
    {
        SolveTrunk(pose);
        // The right side first: the left hand may grip the shaft that the right one holds.
        SolveSide(pose, 1);
        SolveSide(pose, -1);
        SolveTailAndFace(pose);
        if (IsSheared)
            for (var i = 0; i < Count; i++)
                places[i].Y += RiseAt(places[i]);
    }

    /// <summary>Writes the matrix of each bone as three rows. The matrix takes a point from the rest pose to the current one.</summary>
    public void WriteRows(ReadOnlySpan<float> pose, Span<Vector4> rows)
    {
        var span = Rig.Kind == RigKind.Winged ? 1 - FoldedShorter * pose[Pose.HandL] : 1;
        for (var i = 0; i < Count; i++)
        {
            var matrix = Matrix4x4.CreateFromQuaternion(turns[i]);
            if (i == Lids)
                CloseLids(ref matrix, pose[Pose.Lids]);
            if (span != 1 && i is >= ArmL and <= HandR)
                (matrix.M11, matrix.M12, matrix.M13) = (matrix.M11 * span, matrix.M12 * span, matrix.M13 * span);
            if (IsSheared)
                (matrix.M12, matrix.M22, matrix.M32) = (matrix.M12 + matrix.M11 * Slope.X + matrix.M13 * Slope.Z,
                    matrix.M22 + matrix.M21 * Slope.X + matrix.M23 * Slope.Z, matrix.M32 + matrix.M31 * Slope.X + matrix.M33 * Slope.Z);
            var shift = places[i] - Vector3.TransformNormal(Rig[i], matrix);
            rows[i * 3] = new(matrix.M11, matrix.M21, matrix.M31, shift.X);
            rows[i * 3 + 1] = new(matrix.M12, matrix.M22, matrix.M32, shift.Y);
            rows[i * 3 + 2] = new(matrix.M13, matrix.M23, matrix.M33, shift.Z);
        }
    }

    private bool IsSheared => Slope != Vector3.Zero && Rig.Kind != RigKind.Upright;

    private float RiseAt(Vector3 place) => Slope.X * place.X + Slope.Y + Slope.Z * place.Z;

    /// <summary>
    /// Scales the eyelids by how far they are closed. Open lids vanish, as a thin disc would leave a dark line across the eye.
    /// </summary>
    private static void CloseLids(ref Matrix4x4 matrix, float closed)
    {
        if (closed < 0.05f)
            matrix = default;
        else
            (matrix.M21, matrix.M22, matrix.M23) = (matrix.M21 * closed, matrix.M22 * closed, matrix.M23 * closed);
    }

    private static Quaternion Turn(ReadOnlySpan<float> pose, int first, float share = 1)
    {
        share *= Maths.ToRadians;
        return Quaternion.CreateFromYawPitchRoll(pose[first + 1] * share, pose[first] * share, pose[first + 2] * share);
    }

    private void Hang(int bone, int parent, Quaternion turn)
    {
        turns[bone] = turns[parent] * turn;
        places[bone] = From(parent, bone);
    }

    /// <summary>Returns where the parent bone carries the joint of a bone.</summary>
    private Vector3 From(int parent, int bone) => places[parent] + Vector3.Transform(Rig[bone] - Rig[parent], turns[parent]);

    private void SolveSide(ReadOnlySpan<float> pose, float side)
    {
        switch (Rig.Kind)
        {
            case RigKind.FourLegged: SolveFrontLeg(pose, side); break;
            case RigKind.Winged: SolveWing(pose, side); break;
            default: SolveArm(pose, side); break;
        }
        var hand = side > 0 ? HandR : HandL;
        Hang(side > 0 ? ItemR : ItemL, hand, Quaternion.Identity);
        SolveLeg(pose, side);
    }

    private void SolveTrunk(ReadOnlySpan<float> pose)
    {
        turns[Hips] = Turn(pose, Pose.HipTurn);
        var place = Rig[Hips] + Pose.At(pose, Pose.HipPlace) * Rig.LegLength;
        var lying = pose[Pose.FollowBody];
        // The hips follow the lower foot, as its leg could not reach the ground otherwise. A lying trunk is lifted by its own thickness at
        // most: it rests on the ground, but can still dive.
        place.Y += (1 - lying) * MathF.Min(GroundL, GroundR);
        place.Y += lying * Math.Clamp(Rig.Girth - place.Y, 0, Rig.Girth);
        places[Hips] = place;

        var half = Turn(pose, Pose.Spine, 0.5f);
        Hang(Spine, Hips, half);
        Hang(Chest, Spine, half);
        half = Turn(pose, Pose.Head, 0.5f);
        Hang(Neck, Chest, half);
        Hang(Head, Neck, half);
    }

    private void SolveTailAndFace(ReadOnlySpan<float> pose)
    {
        var tail = Turn(pose, Pose.Tail);
        Hang(Tail, Hips, tail);
        Hang(TailEnd, Tail, tail);
        Hang(Jaw, Head, Quaternion.CreateFromAxisAngle(Vector3.UnitX, pose[Pose.Jaw] * Maths.ToRadians));
        Hang(Lids, Head, Quaternion.Identity);
        Hang(Ears, Head, Quaternion.CreateFromAxisAngle(Vector3.UnitX, pose[Pose.Ears] * Maths.ToRadians));
    }

    private void SolveFrontLeg(ReadOnlySpan<float> pose, float side)
    {
        var (arm, hand) = side > 0 ? (ArmR, Pose.HandR) : (ArmL, Pose.HandL);
        var lying = pose[Pose.FollowBody];
        var offset = new Vector3(pose[hand] * side, pose[hand + 1], pose[hand + 2]) * Rig.LegLength;
        var carried = places[Chest] + Vector3.Transform(Rig[arm + 2] - Rig[Chest] + offset, turns[Chest]);
        var target = Vector3.Lerp(Rig[arm + 2] + offset, carried, lying);
        target.Y = MathF.Max(target.Y, Rig.AnkleHeight * 0.6f);
        Limb.Reach(Rig, arm, From(Chest, arm), target, Vector3.Transform(Vector3.UnitZ, turns[Chest]), 1, turns, places);
        turns[arm + 2] = Quaternion.Slerp(Quaternion.Identity, turns[Chest], lying) * Turn(pose, hand + 4);
    }

    private void SolveWing(ReadOnlySpan<float> pose, float side)
    {
        var (arm, hand) = side > 0 ? (ArmR, Pose.HandR) : (ArmL, Pose.HandL);
        var fold = pose[hand];
        var span = 1 - FoldedShorter * fold;
        var flap = (pose[hand + 1] * (1 - fold) - 80 * fold) * Maths.ToRadians * side;
        turns[arm] = turns[Chest]
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, flap)
            * Quaternion.CreateFromYawPitchRoll(pose[hand + 2] * Maths.ToRadians * side, pose[hand + 3] * Maths.ToRadians, 0);
        places[arm] = From(Chest, arm);
        places[arm + 1] = places[arm] + Vector3.Transform((Rig[arm + 1] - Rig[arm]) * span, turns[arm]);
        turns[arm + 1] = turns[arm]
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, pose[hand + 4] * Maths.ToRadians * side * (1 - fold));
        places[arm + 2] = places[arm + 1] + Vector3.Transform((Rig[arm + 2] - Rig[arm + 1]) * span, turns[arm + 1]);
        turns[arm + 2] = turns[arm + 1];
    }

    private void SolveArm(ReadOnlySpan<float> pose, float side)
    {
        var (arm, hand) = side > 0 ? (ArmR, Pose.HandR) : (ArmL, Pose.HandL);
        var top = From(Chest, arm);
        var offset = new Vector3(pose[hand] * side, pose[hand + 1], pose[hand + 2]);
        var target = top + Vector3.Transform(offset * Rig.ArmLength, turns[Chest]);
        var pole = ElbowOf(offset, side);
        if (pose[hand + 3] != 0 && offset != Vector3.Zero)
            pole = Vector3.Transform(
                pole, Quaternion.CreateFromAxisAngle(Vector3.Normalize(offset), pose[hand + 3] * Maths.ToRadians * side));
        pole = Vector3.Transform(pole, turns[Chest]);
        var wrist = Quaternion.CreateFromYawPitchRoll(
            pose[hand + 5] * Maths.ToRadians * side, pose[hand + 4] * Maths.ToRadians, pose[hand + 6] * Maths.ToRadians * side);

        var grip = side < 0 ? pose[Pose.BothHands] : 0;
        if (grip != 0)
            ReachShaft(arm, top, target, pole, wrist, grip);
        else
        {
            Limb.Reach(Rig, arm, top, target, pole, -1, turns, places);
            turns[arm + 2] = turns[arm + 1] * wrist;
        }
        KeepUpright(arm + 2, pose[Pose.Upright + (side > 0 ? 0 : 1)]);
    }

    /// <summary>Returns where the elbow points: that of a hanging arm back, that of a raised arm outwards.</summary>
    /// <param name="offset">From the shoulder to the hand, in arm lengths.</param>
    private static Vector3 ElbowOf(Vector3 offset, float side)
    {
        var raised = Maths.SmoothStep(0, 1, offset.Y * 1.2f + 0.1f);
        return new(side * (0.45f + 0.5f * raised), -0.5f + 0.5f * raised, -1 + 1.7f * raised);
    }

    /// <summary>
    /// Puts the left palm on the shaft that the right hand holds. The place of the palm depends on the solved arm, so solving is repeated.
    /// </summary>
    private void ReachShaft(int arm, Vector3 top, Vector3 target, Vector3 pole, Quaternion wrist, float grip)
    {
        var palm = Rig[ItemL] - Rig[HandL];
        var shaft = places[ItemR] + Vector3.Transform(new Vector3(0, 0, grip > 0 ? -0.20f : 0.30f), turns[ItemR]);
        var isInFront = grip < 0;
        grip = MathF.Abs(grip);
        target = Vector3.Lerp(target, shaft - Vector3.Transform(palm, turns[ForearmR]), grip);
        var offset = Vector3.Transform(target - top, Quaternion.Conjugate(turns[Chest])) / Rig.ArmLength;
        pole = Vector3.Lerp(pole, Vector3.Transform(isInFront ? elbowInFront : ElbowOf(offset, -1), turns[Chest]), grip);
        for (var round = 0; round < 3; round++)
        {
            Limb.Reach(Rig, arm, top, target, pole, -1, turns, places);
            turns[arm + 2] = turns[arm + 1] * wrist;
            target += (shaft - places[arm + 2] - Vector3.Transform(palm, turns[arm + 2])) * grip;
        }
    }

    private void KeepUpright(int hand, float share)
    {
        if (share <= 0)
            return;
        var shaft = Vector3.Transform(Vector3.UnitZ, turns[hand]);
        var axis = Vector3.Cross(shaft, Vector3.UnitY);
        var sine = axis.Length();
        if (sine > 1e-4f)
            turns[hand] = Quaternion.CreateFromAxisAngle(axis / sine, MathF.Atan2(sine, shaft.Y) * share) * turns[hand];
    }

    private void SolveLeg(ReadOnlySpan<float> pose, float side)
    {
        var (thigh, foot, ground) = side > 0 ? (ThighR, Pose.FootR, GroundR) : (ThighL, Pose.FootL, GroundL);
        var lying = pose[Pose.FollowBody];
        var offset = new Vector3(pose[foot] * side, pose[foot + 1], pose[foot + 2]) * Rig.LegLength;
        var pitch = pose[foot + 3];
        var turn = Quaternion.CreateFromYawPitchRoll(pose[foot + 4] * Maths.ToRadians * side, pitch * Maths.ToRadians, 0);

        // The foot rolls over its toe or its heel, which stays where it is.
        var pivot = new Vector3(0, -Rig.AnkleHeight, pitch > 0 ? Rig.Toe : -Rig.Heel);
        var ankle = Rig[thigh + 2] + offset + pivot - Vector3.Transform(pivot, turn);
        ankle.Y += ground;
        if (GroundNormal != Vector3.UnitY)
            turn = Quaternion.Slerp(Quaternion.Identity, Between(Vector3.UnitY, GroundNormal), 1 - lying) * turn;
        if (lying > 0)
        {
            var carried = places[Hips] + Vector3.Transform(Rig[thigh + 2] - Rig[Hips] + offset, turns[Hips]);
            ankle = Vector3.Lerp(ankle, carried, lying);
            turn = Quaternion.Slerp(turn, turns[Hips] * turn, lying);
        }
        ankle.Y = MathF.Max(ankle.Y, ground * (1 - lying) + Rig.AnkleHeight * 0.6f);

        var pole = new Vector3(side * (0.12f + MathF.Sin(pose[foot + 5] * Maths.ToRadians)), 0, 1);
        pole = Vector3.Transform(pole, Quaternion.Slerp(Quaternion.Identity, turns[Hips], 0.5f + 0.5f * lying));
        Limb.Reach(Rig, thigh, From(Hips, thigh), ankle, pole * Rig.KneeSide, Rig.KneeSide, turns, places);
        turns[thigh + 2] = turn;
    }

    private static Quaternion Between(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
}

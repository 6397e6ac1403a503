using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Replays the poses of a copy's owner with a short delay. The next pose has usually arrived when it is due, so that uneven network delays
/// and single lost poses can't be seen.
/// </summary>
/// <param name="interval">Seconds between two poses.</param>
internal sealed class PoseTimeline(float interval)
{
    private const int Kept = 8;

    /// <summary>Distance between two poses, in metres, beyond which the owner has teleported and the copy jumps as well.</summary>
    private const float TeleportDistance = 3;

    /// <summary>Rate at which the error of a predicted position fades out, per second.</summary>
    private const float CorrectionRate = 10;

    private readonly Pose[] poses = new Pose[Kept];
    private int count;
    private double playhead;
    private double playheadLag;
    private Vector3 correction;

    /// <summary>Seconds by which the replay is late.</summary>
    public double Delay => 1.5 * interval;

    private Pose Newest => poses[count - 1];

    /// <param name="time">When the owner had this pose, in seconds.</param>
    public void Add(double time, Vector3 position, Quaternion rotation)
    {
        if (count > 0 && time <= Newest.Time)
            return;
        if (count == 0 || Vector3.DistanceSquared(Newest.Position, position) > TeleportDistance * TeleportDistance)
            Begin(time);
        var guessed = count == 0 ? position : Now().Position;
        // An owner who stands still sends nothing, so the newest pose was valid until one interval ago.
        if (count > 0 && time - Newest.Time > 3 * interval)
            Append(Newest with { Time = time - interval });
        Append(new(time, position, rotation));
        playheadLag = time - Delay - playhead;
        if (Math.Abs(playheadLag) > 5 * interval)
            (playhead, playheadLag) = (time - Delay, 0);
        correction += guessed - Now().Position;
    }

    public void Clear() => count = 0;

    /// <summary>
    /// Advances the replay by a number of seconds and returns the pose for that moment. False if no pose has arrived yet.
    /// </summary>
    public bool Advance(float seconds, out Vector3 position, out Quaternion rotation)
    {
        (position, rotation) = (default, Quaternion.Identity);
        if (count == 0)
            return false;
        // Run at most a fifth faster or slower to correct the delay, which nobody notices.
        playhead += seconds * (1 + Math.Clamp(playheadLag, -0.2, 0.2));
        correction *= MathF.Exp(-CorrectionRate * seconds);
        (_, position, rotation) = Now();
        position += correction;
        return true;
    }

    private void Begin(double time) => (count, playhead, playheadLag, correction) = (0, time - Delay, 0, Vector3.Zero);

    private Pose Now()
    {
        var next = 0;
        while (next < count - 1 && poses[next].Time < playhead)
            next++;
        var (from, to) = (poses[Math.Max(next - 1, 0)], poses[next]);
        // After the newest pose, go on in the same direction for one interval at most.
        var share = to.Time > from.Time ? (float)((Math.Min(playhead, to.Time + interval) - from.Time) / (to.Time - from.Time)) : 1;
        return new(
            playhead, Vector3.Lerp(from.Position, to.Position, Math.Max(share, 0)),
            Quaternion.Slerp(from.Rotation, to.Rotation, Math.Clamp(share, 0, 1)));
    }

    private void Append(Pose pose)
    {
        if (count == Kept)
            Array.Copy(poses, 1, poses, 0, --count);
        poses[count++] = pose;
    }

    private readonly record struct Pose(double Time, Vector3 Position, Quaternion Rotation);
}

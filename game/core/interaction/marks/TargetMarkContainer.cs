using System.Numerics;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>The state of one mark on the screen.</summary>
public sealed class TargetMarkContainer(int targetID, string markName, int id, Vector3 offset, TargetMarkInfo? targetMarkInfo)
{
    /// <summary>
    /// Screen position in pixels, and as z the target's distance from the camera. z is 0 while the mark is at the edge of the
    /// screen.
    /// </summary>
    public Vector3 ScreenPosition { get; set; }

    /// <summary>Distance from the player to the marked point, in whole metres.</summary>
    public int DistanceToPlayer { get; set; }

    public Vector3 WorldPosition { get; set; }

    public Vector3 PreviousWorldPosition { get; set; }

    public Quaternion WorldRotation { get; set; } = Quaternion.Identity;

    /// <summary>Game time of the last report, in seconds.</summary>
    public double LastUpdateTime { get; set; }

    public float HealthPercent { get; set; }

    public string MarkName { get; } = markName;

    public int ID { get; } = id;

    /// <summary>The number that the caller identifies the target by.</summary>
    public int TargetID { get; } = targetID;

    public Vector3 Offset { get; } = offset;

    public TargetMarkInfo? TargetMarkInfo { get; } = targetMarkInfo;
}

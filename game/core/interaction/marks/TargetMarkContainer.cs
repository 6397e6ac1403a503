using System.Numerics;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>One mark of the running game.</summary>
public sealed class TargetMarkContainer(int targetID, string markName, int id, Vector3 offset, TargetMarkInfo? targetMarkInfo)
{
    /// <summary>Pixels, and the target's depth in front of the camera; 0 while the mark sits at the screen's edge.</summary>
    public Vector3 ScreenPosition { get; set; }

    /// <summary>Whole metres.</summary>
    public int DistanceToPlayer { get; set; }

    public Vector3 WorldPosition { get; set; }

    public Vector3 PreviousWorldPosition { get; set; }

    public Quaternion WorldRotation { get; set; } = Quaternion.Identity;

    /// <summary>Game time of the last report.</summary>
    public float LastUpdateTime { get; set; }

    public float HealthPercent { get; set; }

    public string MarkName { get; } = markName;

    public int ID { get; } = id;

    /// <summary>The number its caller knows it by.</summary>
    public int TargetID { get; } = targetID;

    public Vector3 Offset { get; } = offset;

    public TargetMarkInfo? TargetMarkInfo { get; } = targetMarkInfo;
}

using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Sorts marks by their distance to the player, the nearest first.</summary>
public sealed class TargetMarkComparer : IComparer<TargetMarkContainer>
{
    public int Compare(TargetMarkContainer? x, TargetMarkContainer? y) =>
        x is null || y is null ? 0 : x.DistanceToPlayer.CompareTo(y.DistanceToPlayer);
}

using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// Hides icons of buildings that would cover each other or a tomb: only the most important one stays visible. The others appear when the
/// player zooms in.
/// </summary>
internal static class MarkDeclutter
{
    /// <summary>How much of its width an icon may be covered by the next, as a share.</summary>
    private const float Overlap = 0.2f;

    /// <param name="marks">The icons of these marks must have been placed already.</param>
    /// <param name="scale">How many pixels a canvas unit has.</param>
    public static void Show(IReadOnlyList<MapMark> marks, float scale)
    {
        for (var rank = 0; rank <= MapMarkUI.LeastRank; rank++)
            for (var i = 0; i < marks.Count; i++)
                if (marks[i].mapMarkUI is { } icon && icon.Rank == rank)
                    icon.Seen.SetActive(icon.IsInSight && (rank == 0 || !IsCovered(marks, i, scale)));
    }

    private static bool IsCovered(IReadOnlyList<MapMark> marks, int index, float scale)
    {
        var icon = marks[index].mapMarkUI!;
        for (var i = 0; i < marks.Count; i++)
            if (marks[i].mapMarkUI is { } other && other.Seen.ActiveSelf
                && (marks[i].markType == MarkType.Tomb
                    || (other.Rank > 0 && (other.Rank < icon.Rank || (other.Rank == icon.Rank && i < index))))
                && Vector3.Distance(other.Transform.Position, icon.Transform.Position)
                    < (1 - Overlap) * (icon.Width + other.Width) / 2 * scale)
                return true;
        return false;
    }
}

using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// Lets every sign of home be told apart: of those that would lie on each other only the most important one is seen. The others come
/// forth when one looks closer.
/// </summary>
internal static class MarkCrowd
{
    /// <summary>Share of its width that a sign may be covered by the next.</summary>
    private const float Overlap = 0.2f;

    /// <param name="marks">Each of them lies where it belongs already.</param>
    /// <param name="scale">Pixels in a unit of the canvas.</param>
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
            if (marks[i].mapMarkUI is { } other && other.Rank > 0 && (other.Rank < icon.Rank || (other.Rank == icon.Rank && i < index)) && other.Seen.ActiveSelf
                && Vector3.Distance(other.Transform.Position, icon.Transform.Position) < (1 - Overlap) * icon.Width * scale)
                return true;
        return false;
    }
}

using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// Hides icons of buildings that would cover each other or a tomb: only the most important one stays visible. The others appear when the
/// player zooms in. The names of players who stand together are listed below each other.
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
        for (var i = 0; i < marks.Count; i++)
            if (marks[i].mapMarkUI is { ShowsPlayerName: true } icon)
                PlaceName(icon, marks, i);
    }

    /// <summary>Moves a player's name below those of the players before him that it would cover.</summary>
    private static void PlaceName(MapMarkUI icon, IReadOnlyList<MapMark> marks, int index)
    {
        icon.ResetName();
        for (var i = 0; i < index; i++)
        {
            if (marks[i].mapMarkUI is not { ShowsPlayerName: true } other)
                continue;
            var (name, above) = (icon.NameArea, other.NameArea);
            // Names may touch.
            if (name.Min.X > above.Max.X - 1 || above.Min.X > name.Max.X - 1
                || name.Min.Y > above.Max.Y - 1 || above.Min.Y > name.Max.Y - 1)
                continue;
            icon.LowerName(name.Max.Y - above.Min.Y);
            // The new place may be that of a name which was checked already.
            i = -1;
        }
        icon.ShowName();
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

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
    /// <param name="isFull">Whether this is the large map, on which a name stays at its own icon even if another one covers it.</param>
    public static void Show(IReadOnlyList<MapMark> marks, float scale, bool isFull)
    {
        for (var rank = 0; rank <= MapMarkUI.LeastRank; rank++)
            for (var i = 0; i < marks.Count; i++)
                if (marks[i].mapMarkUI is { } icon && icon.Rank == rank)
                    icon.Seen.SetActive(icon.IsInSight && (rank == 0 || !IsCovered(marks, i, scale)));
        for (var i = 0; i < marks.Count; i++)
            if (marks[i].mapMarkUI is { ShowsPlayerName: true } icon)
                PlaceName(icon, marks, i, isFull);
    }

    /// <summary>
    /// Moves a player's name below those of the players before him that it would cover and, on the small map, below all players' icons.
    /// </summary>
    private static void PlaceName(MapMarkUI icon, IReadOnlyList<MapMark> marks, int index, bool isFull)
    {
        icon.ResetName();
        for (var i = 0; i < marks.Count; i++)
        {
            if (i == index || !MapMark.IsPlayer(marks[i].markType) || marks[i].mapMarkUI is not { } other)
                continue;
            if ((!isFull && Lower(icon, other.SceneObject.Rect().ScreenRect))
                || (i < index && other.ShowsPlayerName && Lower(icon, other.NameArea)))
                // The new place may be that of a name or an icon which was checked already.
                i = -1;
        }
        icon.ShowName();
    }

    /// <summary>Moves a name below an area if it would cover a part of it. Returns whether it has moved.</summary>
    private static bool Lower(MapMarkUI icon, Rect area)
    {
        var name = icon.NameArea;
        // Names may touch.
        var covers = name.Min.X < area.Max.X - 1 && area.Min.X < name.Max.X - 1
            && name.Min.Y < area.Max.Y - 1 && area.Min.Y < name.Max.Y - 1;
        if (covers)
            icon.LowerName(name.Max.Y - area.Min.Y);
        return covers;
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

using System.Numerics;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Moves health bars out from under the panels that would cover them.</summary>
internal static class BarPlaces
{
    /// <summary>Distance between a bar and the panel that it avoids, in pixels.</summary>
    private const float Gap = 4;

    /// <summary>
    /// Returns the shortest way to a place beside or below the panels. Zero if the bar isn't covered, or if there is no such place.
    /// </summary>
    public static Vector2 FindFreeOffset(Rect bar, Rect screen, IReadOnlyList<Rect> cards)
    {
        if (IsFree(bar))
            return default;
        var ways = from card in cards
                   from way in new Vector2[] { new(0, card.Bottom - Gap - bar.Top), new(card.Left - Gap - bar.Right, 0), new(card.Right + Gap - bar.Left, 0) }
                   where bar.Move(way.X, way.Y) is var moved && screen.Contains(moved.Centre) && IsFree(moved)
                   select way;
        return ways.DefaultIfEmpty().MinBy(way => way.LengthSquared());

        bool IsFree(Rect place)
        {
            foreach (var card in cards)
                if (!place.Cut(card).IsEmpty)
                    return false;
            return true;
        }
    }
}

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
    public static Vector2 FindFreeOffset(Rect bar, Rect screen, ReadOnlySpan<Rect> cards)
    {
        var shortest = Vector2.Zero;
        if (IsFree(bar, cards))
            return shortest;
        // Runs every frame for each creature in sight: plain loops allocate nothing.
        foreach (var card in cards)
            foreach (var way in (ReadOnlySpan<Vector2>)
                [new(0, card.Bottom - Gap - bar.Top), new(card.Left - Gap - bar.Right, 0), new(card.Right + Gap - bar.Left, 0)])
            {
                var moved = bar.Move(way.X, way.Y);
                if ((shortest == Vector2.Zero || way.LengthSquared() < shortest.LengthSquared())
                    && screen.Contains(moved.Centre)
                    && IsFree(moved, cards))
                    shortest = way;
            }
        return shortest;
    }

    private static bool IsFree(Rect place, ReadOnlySpan<Rect> cards)
    {
        foreach (var card in cards)
            if (!place.Cut(card).IsEmpty)
                return false;
        return true;
    }
}

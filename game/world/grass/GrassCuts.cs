/*
 * Answers whether a place lies in any added circle by checking only the circles listed for its
 * square of the ground, which works because a circle is listed in each square that its bounding
 * box touches.
 */
using System.Numerics;

namespace Drelan.Kesh.Mission.IndirectDraw.GrassRender;

/// <summary>Circles in which no grass grows, sorted into squares of the ground to find them quickly.</summary>
public sealed class GrassCuts
{
    private const float SectorSize = 16;

    private readonly Dictionary<(int X, int Z), List<DrawInstanceRemover>> sectors = [];

    public void Add(DrawInstanceRemover remover)
    {
        // A circle at X 15 with radius 2 reaches from 13 to 17, so it is listed in columns 0 and
        // 1.
        var (low, high) =
            (SectorOf(remover.Position - new Vector3(remover.Radius)), SectorOf(remover.Position + new Vector3(remover.Radius)));
        for (var z = low.Z; z <= high.Z; z++)
            for (var x = low.X; x <= high.X; x++)
            {
                if (!sectors.TryGetValue((x, z), out var here))
                    sectors.Add((x, z), here = []);
                here.Add(remover);
            }
    }

    public bool Contains(Vector3 place)
    {
        if (sectors.Count > 0 && sectors.TryGetValue(SectorOf(place), out var here))
            foreach (var remover in here)
                if (remover.Clears(place))
                    return true;
        return false;
    }

    /// <summary>
    /// Rounds down, not towards zero, so that X -1 falls into column -1 and not into 0.
    /// </summary>
    private static (int X, int Z) SectorOf(Vector3 place) =>
        ((int)MathF.Floor(place.X / SectorSize), (int)MathF.Floor(place.Z / SectorSize));
}

namespace Drelan.Kesh.Content.Scenery;

/// <summary>
/// The shade on the ground under trees and houses, on a grid of one metre. It makes things seem to stand on the ground even where
/// no shadows are drawn.
/// </summary>
public sealed class GroundShade
{
    private const int Side = 320;

    private readonly float[] cells = new float[Side * Side];

    /// <param name="strength">Strength of the shade in the middle, from 0 to 1.</param>
    public void Add(float x, float z, float radius, float strength)
    {
        var reach = (int)(radius * 1.6f) + 1;
        var (centreX, centreZ) = ((int)(x + Side / 2), (int)(z + Side / 2));
        for (var j = -reach; j <= reach; j++)
            for (var i = -reach; i <= reach; i++)
            {
                var (column, row) = (centreX + i, centreZ + j);
                var share = MathF.Sqrt(i * i + j * j) / (radius * 1.5f);
                if ((uint)column >= Side || (uint)row >= Side || share >= 1)
                    continue;
                ref var cell = ref cells[row * Side + column];
                cell = 1 - (1 - cell) * (1 - strength * (1 - share * share));
            }
    }

    public float At(float x, float z)
    {
        var (column, row) = (x + Side / 2, z + Side / 2);
        var (i, j) = ((int)MathF.Floor(column), (int)MathF.Floor(row));
        if ((uint)i >= Side - 1 || (uint)j >= Side - 1)
            return 0;
        var (shareX, shareZ) = (column - i, row - j);
        var near = Maths.Lerp(cells[j * Side + i], cells[j * Side + i + 1], shareX);
        var far = Maths.Lerp(cells[(j + 1) * Side + i], cells[(j + 1) * Side + i + 1], shareX);
        return Maths.Lerp(near, far, shareZ);
    }
}

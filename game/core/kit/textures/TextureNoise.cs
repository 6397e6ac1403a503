namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// Pseudo-random values for the texture of wood and cloth. They are the same in every run and repeat, so that textures can be
/// tiled.
/// </summary>
internal static class TextureNoise
{
    /// <summary>Width and height of the repeating part of a texture, in pixels.</summary>
    public const int Tile = 192;

    /// <summary>Returns a value from 0 to 1, always the same for the same arguments.</summary>
    public static float At(int x, int y, int seed)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 362437);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return (hash ^ (hash >> 16)) % 10007 / 10007f;
    }

    /// <summary>Returns smooth noise from 0 to 1, which repeats after the given numbers of cells.</summary>
    public static float Noise(float x, float y, int periodX, int periodY, int seed)
    {
        var (cellX, cellY) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (left, right) = (Wrap(cellX, periodX), Wrap(cellX + 1, periodX));
        var (upper, lower) = (Wrap(cellY, periodY), Wrap(cellY + 1, periodY));
        var across = Maths.SmoothStep(0, 1, x - cellX);
        return Maths.Lerp(
            Maths.Lerp(At(left, upper, seed), At(right, upper, seed), across),
            Maths.Lerp(At(left, lower, seed), At(right, lower, seed), across),
            Maths.SmoothStep(0, 1, y - cellY));
    }

    public static int Wrap(int value, int period) => (value % period + period) % period;

    public static byte ToByte(float value) => (byte)Math.Clamp(value * 255, 0, 255);
}

using System.Numerics;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Scenery;

/// <summary>
/// Height and colour of the ground as functions of world x and z. So tiles fit together without seams, and grass can take the
/// colour on which it grows.
/// </summary>
internal sealed class MeadowLand
{
    public const float WaterLevel = -0.38f;

    public static readonly (float X, float Z, float Radius)[] Ponds = [(-12.8f, 15, 10.5f), (55, -60, 13), (-75, 62, 15), (30, 88, 10)];

    /// <summary>The middle of the village, on level ground.</summary>
    public static readonly Vector2 Village = new(92, 46);

    public GroundShade Shade { get; } = new();

    /// <summary>Returns 0 in the woods, and 1 on the open meadow and in the village.</summary>
    public static float Clearing(float x, float z)
    {
        var wobble = (Noise.At(x * 0.06f + 9, z * 0.06f) - 0.5f) * 10;
        var meadow = Maths.SmoothStep(34, 21, MathF.Sqrt((x - 1) * (x - 1) * 0.8f + (z - 10) * (z - 10)) + wobble);
        var village = Maths.SmoothStep(46, 33, Vector2.Distance(new(x, z), Village) + wobble);
        return MathF.Max(meadow, village);
    }

    /// <summary>Returns the approximate distance to the next footpath, in metres.</summary>
    public static float PathDistance(float x, float z)
    {
        var bend = 0.35f * MathF.Sin(Math.Min(z, 9) * 0.22f) - 0.2f;
        var homePath = z < 9 ? bend : Maths.Lerp(bend, 10.2f, Maths.SmoothStep(9, 19, z));
        var toHome = z is < 19 and > -60 ? MathF.Abs(x - homePath) * (z < 9 ? 1 : 0.62f) : 99;
        var (fromVillageX, fromVillageZ) = (x - Village.X, z - Village.Y);
        var toVillage = fromVillageZ is < 8 and > -60 ? MathF.Abs(fromVillageX - MathF.Sin(fromVillageZ * 0.1f) * 1.2f) * 0.55f : 99;
        var toSquare = MathF.Max(0, MathF.Abs(MathF.Sqrt(fromVillageX * fromVillageX + fromVillageZ * fromVillageZ)) - 6.5f) * 0.6f;
        return MathF.Min(toHome, MathF.Min(toVillage, toSquare));
    }

    /// <summary>Returns 0 on dry land and 1 in the middle of a pond.</summary>
    public static float PondDepth(float x, float z)
    {
        var deepest = 0f;
        foreach (var (pondX, pondZ, radius) in Ponds)
        {
            var square = (x - pondX) * (x - pondX) + (z - pondZ) * (z - pondZ);
            if (square > (radius + 9) * (radius + 9))
                continue;
            var away = MathF.Sqrt(square) + (Noise.At(x * 0.22f, z * 0.22f) - 0.5f) * 4.5f;
            deepest = MathF.Max(deepest, Maths.SmoothStep(radius + 3.2f, radius - 4.5f, away));
        }
        return deepest;
    }

    public static float Height(float x, float z)
    {
        var clearing = Clearing(x, z);
        var hills = (Noise.Layers(x * 0.011f + 3, z * 0.011f + 8, 4) - 0.42f) * 15 + 1.2f;
        var fine = (Noise.Layers(x * 0.07f, z * 0.07f, 3) - 0.5f) * 1.5f;
        var mound = MathF.Exp(-((x - 0.2f) * (x - 0.2f) + (z - 19) * (z - 19)) / 14);
        var height = Maths.Lerp(hills, 0, Maths.SmoothStep(0, 0.9f, clearing)) + fine * (0.35f + 0.65f * (1 - clearing)) + mound;
        var pond = PondDepth(x, z);
        height = Maths.Lerp(height, WaterLevel + 0.18f, Maths.SmoothStep(0, 0.42f, pond));
        return height - Maths.SmoothStep(0.4f, 1, pond) * 1.9f - 0.06f * Maths.SmoothStep(1, 0.4f, PathDistance(x, z));
    }

    /// <summary>Returns how densely trees stand, from 0 to 1.</summary>
    public static float Thicket(float x, float z) =>
        Maths.SmoothStep(0.4f, 0.58f, Noise.Layers(x * 0.022f + 40, z * 0.022f + 11, 3) + 0.1f)
        * (1 - Maths.SmoothStep(0, 0.7f, Clearing(x, z)))
        * (1 - Maths.SmoothStep(0, 0.2f, PondDepth(x, z)))
        * Maths.SmoothStep(1.5f, 4, PathDistance(x, z));

    /// <param name="flatness">Upward part of the ground's normal: 1 is level.</param>
    public Color Colour(float x, float z, float height, float flatness)
    {
        var patches = Noise.Layers(x * 0.05f, z * 0.05f + 30, 3);
        var speckle = Noise.At(x * 0.45f, z * 0.45f);
        var colour = Color.Lerp(Palette.MeadowLush, Palette.Meadow, Maths.SmoothStep(0.28f, 0.62f, patches));
        colour = Color.Lerp(colour, Palette.MeadowDry, Maths.SmoothStep(0.55f, 0.8f, patches + speckle * 0.12f) * 0.75f);
        colour = Color.Lerp(colour, Palette.Thicket, Thicket(x, z) * 0.85f);
        var pond = PondDepth(x, z);
        colour = Color.Lerp(colour, Palette.Mud, Maths.SmoothStep(0.22f, 0.45f, pond));
        colour = Color.Lerp(colour, Palette.PondBed, Maths.SmoothStep(0.5f, 0.8f, pond));
        var path = PathDistance(x, z) + (speckle - 0.5f) * 0.5f;
        colour = Color.Lerp(colour, Palette.Path, Maths.SmoothStep(1.15f, 0.45f, path) * 0.9f);
        colour = Color.Lerp(colour, Palette.Scree, Maths.SmoothStep(0.86f, 0.7f, flatness));
        return colour * ((0.95f + 0.1f * speckle) * (1 - 0.5f * Shade.At(x, z)));
    }
}

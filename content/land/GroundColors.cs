using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>The colours of the ground, mixed from what grows and lies there. Grass takes the colour of the ground below it.</summary>
public static class GroundColors
{
    private static readonly Vector3 meadow = Hex("6C9350");
    private static readonly Vector3 lush = Hex("4A7840");
    private static readonly Vector3 dry = Hex("979C5A");
    private static readonly Vector3 thicket = Hex("4B5B36");
    private static readonly Vector3 path = Hex("A58D6E");
    private static readonly Vector3 mud = Hex("6B5A42");
    private static readonly Vector3 pondBed = Hex("3C4A42");
    private static readonly Vector3 rock = Hex("8B8378");

    /// <param name="flatness">Upward part of the ground's normal: 1 is level.</param>
    public static Vector3 At(int seed, in Ground ground, float flatness)
    {
        var (x, z) = (ground.X, ground.Z);
        var patches = ground.Patches;
        var speckle = LandNoise.Value(seed + 31, x * 0.45f, z * 0.45f);
        var tufts = LandNoise.Value(seed + 32, x * 0.93f, z * 0.93f);
        // Broad areas of light and shade, like shadows of clouds. Without them, a meadow looks like a flat plate.
        var broad = 0.62f * LandNoise.Value(seed + 33, x * 0.043f, z * 0.043f) + 0.38f * LandNoise.Value(seed + 34, x * 0.12f, z * 0.12f);
        var color = Vector3.Lerp(lush, meadow, Maths.SmoothStep(0.28f, 0.62f, patches));
        color = Vector3.Lerp(color, dry, Maths.SmoothStep(0.55f, 0.8f, patches + speckle * 0.12f) * 0.6f);
        color *= Vector3.Lerp(new(0.74f, 0.82f, 0.88f), new(1.12f, 1.1f, 0.98f), Maths.SmoothStep(0.25f, 0.75f, broad));
        color = Vector3.Lerp(color, thicket, Maths.SmoothStep(0.2f, 0.8f, ground.Forest) * 0.85f);
        color = Vector3.Lerp(color, mud, Maths.SmoothStep(0.22f, 0.45f, ground.Pond));
        color = Vector3.Lerp(color, pondBed, Maths.SmoothStep(0.5f, 0.8f, ground.Pond));
        color = Vector3.Lerp(
            color, path, Maths.SmoothStep(1.25f, 0.5f, ground.Path + (speckle - 0.5f) * 0.5f + (tufts - 0.5f) * 0.45f) * 0.9f * ground.Dry);
        color = Vector3.Lerp(color, rock, Maths.SmoothStep(0.84f, 0.7f, flatness));
        return color * (0.88f + 0.1f * speckle + 0.14f * tufts);
    }

    private static Vector3 Hex(string text) => Color.Hex(text) is var color ? new(color.R, color.G, color.B) : default;
}

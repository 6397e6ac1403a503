using System.Numerics;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>Short names for the recipes of meshes, which place hundreds of corners.</summary>
internal static class Shorthand
{
    /// <summary>The signs of left and right, or front and back.</summary>
    public static readonly int[] Sides = [-1, 1];

    public static Vector3 Vec(float x, float y, float z) => new(x, y, z);

    public static float Mix(float from, float to, float weight) => from + (to - from) * weight;

    public static Color Mix(Color from, Color to, float weight) => Color.Lerp(from, to, weight);
}

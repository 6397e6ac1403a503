namespace Drelan.Kesh.Content.Puppets;

/// <summary>Helps to build bodies on both sides: -1 is the left and 1 the right, along x.</summary>
internal static class Symmetry
{
    public static ReadOnlySpan<float> Sides => [-1, 1];

    /// <param name="build">Called for each side with -1 or 1, the first bone of the arm and the first bone of the leg.</param>
    public static void BothSides(Action<float, int, int> build)
    {
        build(-1, Bones.ArmL, Bones.ThighL);
        build(1, Bones.ArmR, Bones.ThighR);
    }
}

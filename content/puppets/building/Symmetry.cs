namespace Drelan.Kesh.Content.Puppets;

/// <summary>Bodies are built from the left and the right: -1 and 1 along x.</summary>
internal static class Symmetry
{
    public static ReadOnlySpan<float> Sides => [-1, 1];

    /// <param name="build">Takes the side, and the first bones of its arm and its leg.</param>
    public static void BothSides(Action<float, int, int> build)
    {
        build(-1, Bones.ArmL, Bones.ThighL);
        build(1, Bones.ArmR, Bones.ThighR);
    }
}

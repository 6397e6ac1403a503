namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Generates numbers that are unique until the range of integers is used up.</summary>
public sealed class RuntimeGeneratorID
{
    private const int Limit = int.MaxValue - 1;

    private int id;

    /// <summary>Returns 1, 2, 3 and so on. Throws once when all numbers have been given, then starts again at 0.</summary>
    public int GetUniqueID()
    {
        if (id == Limit)
            id = -1;
        return Interlocked.Increment(ref id) is var next && next < Limit
            ? next
            : throw new InvalidOperationException("ATTENTION! Read max id value!");
    }
}

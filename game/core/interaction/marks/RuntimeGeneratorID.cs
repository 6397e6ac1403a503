namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Numbers that don't come again soon.</summary>
public sealed class RuntimeGeneratorID
{
    private const int Limit = int.MaxValue - 1;

    private int id;

    /// <summary>1, 2, 3 and so on. Throws once when all have been given, and then begins anew.</summary>
    public int GetUniqueID()
    {
        if (id == Limit)
            id = -1;
        return Interlocked.Increment(ref id) is var next && next < Limit ? next : throw new InvalidOperationException("ATTENTION! Read max id value!");
    }
}

using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// Programs that their owners have given up, with all that the driver has worked out for them since: whoever needs the same one next
/// goes on with it. There is one graphics context in a process, so the names in here belong to it.
/// </summary>
internal static unsafe class SpareShaders
{
    private static readonly ConcurrentDictionary<string, uint> programs = [];

    public static void Add(string name, uint program)
    {
        if (!programs.TryAdd(name, program))
            Gl.DeleteProgram(program);
    }

    /// <returns>0 when there is none.</returns>
    public static uint Take(string name) => programs.TryRemove(name, out var program) ? program : 0;

    /// <summary>Nobody has taken them up to now: nobody needs them.</summary>
    public static void Free()
    {
        if (programs.IsEmpty)
            return;
        foreach (var name in programs.Keys)
            if (Take(name) is > 0 and var program)
                Gl.DeleteProgram(program);
    }
}

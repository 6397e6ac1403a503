using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// Shader programs that their owners have given up. The next owner of the same program takes it over, with all that the driver
/// has prepared for it. A process has a single graphics context, to which all the ids belong.
/// </summary>
internal static unsafe class SpareShaders
{
    private static readonly ConcurrentDictionary<string, uint> programs = [];

    public static void Add(string name, uint program)
    {
        if (!programs.TryAdd(name, program))
            Gl.DeleteProgram(program);
    }

    /// <returns>The id of the program, or 0 if there is none.</returns>
    public static uint Take(string name) => programs.TryRemove(name, out var program) ? program : 0;

    /// <summary>Deletes all programs that nobody has taken over.</summary>
    public static void Free()
    {
        if (programs.IsEmpty)
            return;
        foreach (var name in programs.Keys)
            if (Take(name) is > 0 and var program)
                Gl.DeleteProgram(program);
    }
}

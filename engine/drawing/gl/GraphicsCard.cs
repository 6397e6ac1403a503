using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>What draws the pictures: a graphics card or, without one, software rendering on the processor.</summary>
internal static unsafe partial class GraphicsCard
{
    private const int TrimThreshold = -1;
    private const int SpareRoom = -2;
    private const int MapThreshold = -3;

    private static readonly string[] softwareNames = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "basic render"];

    /// <summary>
    /// Whether <see cref="Gl.EmptySwitch"/> is on: nothing is drawn, and drawing needs no window. Headless games ask for this too. It is
    /// not in <see cref="Gl"/>, which would look up its functions before another game in the process has opened its window.
    /// </summary>
    public static bool IsEmpty => AppContext.TryGetSwitch(Gl.EmptySwitch, out var empty) && empty;

    public static string Name => IsEmpty ? "" : Marshal.PtrToStringUTF8((nint)Gl.GetString(GlName.RendererName)) ?? "";

    public static bool IsSoftware(string name) =>
        softwareNames.Any(software => name.Contains(software, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Makes the C library keep freed memory. Software rendering asks for the same large blocks in every frame, and giving them back to the
    /// system each time doubles the length of a frame.
    /// </summary>
    public static void KeepMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        SetMemoryOption(MapThreshold, 1 << 30);
        SetMemoryOption(TrimThreshold, 1 << 30);
        SetMemoryOption(SpareRoom, 64 << 20);
    }

    /// <summary>
    /// Gives memory back to the system: loading leaves a hundred megabytes behind that the runtime and, after <see
    /// cref="KeepMemory"/>, the C library would keep. The game stands still for a twentieth of a second.
    /// </summary>
    public static void GiveBackMemory()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GiveBackSpareMemory();
    }

    /// <summary>
    /// Gives the spare memory of the C library back to the system, but not that of the runtime. Runs on
    /// another thread for some milliseconds.
    /// </summary>
    public static void GiveBackSpareMemory()
    {
        if (OperatingSystem.IsLinux())
            _ = Task.Run(static () => Trim(0));
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}

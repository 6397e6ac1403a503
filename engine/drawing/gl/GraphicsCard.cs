using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>What draws: a graphics card, or the processor in its place.</summary>
internal static unsafe partial class GraphicsCard
{
    private const int TrimThreshold = -1;
    private const int SpareRoom = -2;
    private const int MapThreshold = -3;

    private static readonly string[] softwareNames = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "basic render"];

    /// <summary>
    /// <see cref="Gl.EmptySwitch"/> is on: nothing is drawn, and drawing needs no window. Headless games ask for it too, so it is
    /// not in <see cref="Gl"/>, which would look for its functions before another game in the process has opened its window.
    /// </summary>
    public static bool IsEmpty => AppContext.TryGetSwitch(Gl.EmptySwitch, out var empty) && empty;

    public static string Name => IsEmpty ? "" : Marshal.PtrToStringUTF8((nint)Gl.GetString(GlName.RendererName)) ?? "";

    public static bool IsSoftware(string name) => softwareNames.Any(software => name.Contains(software, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A processor that draws asks for the same large pieces of memory in every frame. By default the C library gives them
    /// back to the system each time, which doubles the length of a frame.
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
    /// Loading leaves a hundred megabytes behind that nobody would give back: the runtime keeps them for the next loading, and the C
    /// library as <see cref="KeepMemory"/> says. The game stands still for a twentieth of a second.
    /// </summary>
    public static void GiveBackMemory()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GiveBackSpareMemory();
    }

    /// <summary>The same without the runtime's part. It is done beside the game, and takes some milliseconds.</summary>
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

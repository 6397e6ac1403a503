using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Finds the mouse buttons that were pressed since the frame before, even when they have been let go again: the window library
/// keeps no more than each button's last state, and loses a click that is shorter than a frame. So this looks through the
/// events that wait for it, and leaves them there. It does so on Linux only; elsewhere it finds nothing.
/// </summary>
internal static unsafe partial class MissedClicks
{
    private const int ButtonPress = 4;
    private const int EventSize = 192;
    private const int ButtonOffset = 84;

    /// <summary>One bit for each button, the left one first. Call it right before the events are taken in.</summary>
    public static int Find()
    {
        var found = 0;
        var unused = stackalloc byte[EventSize];
        if (OperatingSystem.IsLinux() && CurrentDisplay() is var display and not 0)
            _ = CheckEvents(display, unused, &Note, &found);
        return found;
    }

    /// <returns>Never true, which would take the event away.</returns>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Note(nint display, byte* waiting, int* found)
    {
        if (*(int*)waiting == ButtonPress)
            *found |= *(int*)(waiting + ButtonOffset) switch { 1 => 1, 3 => 2, 2 => 4, _ => 0 };
        return 0;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static partial int CheckEvents(
        nint display, byte* taken, delegate* unmanaged[Cdecl]<nint, byte*, int*, int> isWanted, int* found);
}

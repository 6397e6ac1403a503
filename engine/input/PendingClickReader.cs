using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>A press or release of a mouse button.</summary>
/// <param name="Place">Where the pointer was, in the window's own units from the upper left.</param>
internal readonly record struct ButtonChange(MouseButton Button, bool IsDown, Vector2 Place);

/// <summary>
/// Finds all mouse clicks and wheel notches since the last frame. The window library only knows the latest state: it loses clicks that are
/// shorter than a frame and reports others where the pointer has moved since. So this class reads the waiting window events, without
/// removing them. Works on Linux only; elsewhere it finds nothing.
/// </summary>
internal static unsafe partial class PendingClickReader
{
    private const int ButtonPress = 4;
    private const int ButtonRelease = 5;
    private const int WheelAway = 4;
    private const int WheelBack = 5;
    private const int EventSize = 192;
    private const int PlaceOffset = 64;
    private const int ButtonOffset = 84;

    /// <summary>Most presses and releases that are kept for one frame. Players never click that often.</summary>
    private const int MaxChanges = 32;

    /// <summary>Finds the clicks. Call it right before the window library processes its events, which removes them.</summary>
    /// <returns>Notches of the wheel, positive away from the player. Null where events can't be read.</returns>
    public static int? Find(Queue<ButtonChange> into)
    {
        if (!OperatingSystem.IsLinux() || CurrentDisplay() is var display && display == 0)
            return null;
        var unused = stackalloc byte[EventSize];
        var found = new Found();
        _ = CheckEvents(display, unused, &Note, &found);
        for (var i = 0; i < found.Count; i++)
        {
            var change = found.Changes + i * 4;
            into.Enqueue(new((MouseButton)change[0], change[1] == ButtonPress, new(change[2], change[3])));
        }
        return found.Notches;
    }

    /// <returns>Always 0, as any other value would remove the event.</returns>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Note(nint display, byte* waiting, Found* found)
    {
        var (kind, button) = (*(int*)waiting, *(int*)(waiting + ButtonOffset));
        // The window system reports wheel notches as presses of buttons 4 and 5.
        if (kind == ButtonPress && button is (WheelAway or WheelBack))
            found->Notches += button == WheelAway ? 1 : -1;
        if (kind is not (ButtonPress or ButtonRelease) || button is not (>= 1 and <= 3) || found->Count == MaxChanges)
            return 0;
        var change = found->Changes + found->Count++ * 4;
        change[0] = (int)(button switch { 1 => MouseButton.Left, 2 => MouseButton.Middle, _ => MouseButton.Right });
        change[1] = kind;
        (change[2], change[3]) = (*(int*)(waiting + PlaceOffset), *(int*)(waiting + PlaceOffset + 4));
        return 0;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static partial int CheckEvents(
        nint display, byte* taken, delegate* unmanaged[Cdecl]<nint, byte*, Found*, int> isWanted, Found* found);

    /// <summary>For each change: the button, the type of event, x and y.</summary>
    private struct Found
    {
        public int Count;
        public int Notches;
        public fixed int Changes[MaxChanges * 4];
    }
}

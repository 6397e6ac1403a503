using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Makes sure that renamed files keep their new names after a power failure. Windows does so by itself; on other systems the folder has to
/// be flushed, for which .NET has no method.
/// </summary>
internal static partial class DiskSync
{
    public static void Folder(string path)
    {
        if (OperatingSystem.IsWindows())
            return;
        var handle = Open(path, 0);
        if (handle < 0)
            return;
        // Some file systems can't flush folders. Nothing more can be done then.
        _ = Flush(handle);
        _ = Close(handle);
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync")]
    private static partial int Flush(int handle);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int handle);
}

using System.Runtime.InteropServices;

namespace Drelan.Engine;

/// <summary>
/// Makes renamed files stay renamed when the power goes. Windows does that by itself; elsewhere the folder has to be
/// flushed, for which the class library has no call.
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
        // Some file systems can't; then there is nothing more to do.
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

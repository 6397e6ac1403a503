using System.Text;

namespace Drelan.Engine;

/// <summary>
/// A folder with one file for each key. New files are written beside the old ones and then replace them, so no file is ever incomplete. A
/// file named "committed" marks a set of new files as complete: after a crash, <see cref="Recover"/> finishes their exchange.
/// </summary>
internal sealed class SaveFolder : IDisposable
{
    private const string New = ".new";
    private const string Committed = "committed";
    private const string LockFile = "lock";

    /// <summary>How long to wait for another game to release the folder, and how long between two attempts, in milliseconds.</summary>
    private const int LockTimeout = 5000, RetryDelay = 50;

    /// <summary>How long to wait for a virus scanner or backup that blocks a file, in milliseconds.</summary>
    private const int LongestHold = 2000;

    /// <summary>
    /// What the system reports for a file that another program has locked: on Windows for a whole file and for a part, on Linux and on
    /// macOS.
    /// </summary>
    private static readonly int[] LockedErrors = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    private readonly Lock gate = new();
    private readonly FileStream? hold;
    private bool isInterrupted;

    private SaveFolder(string path, FileStream? hold) => (Path, this.hold) = (path, hold);

    public string Path { get; }

    /// <summary>
    /// Opens the folder or, if another game uses it, the next free one beside it: "Name 2", "Name 3". Waits a few seconds for the folder
    /// first, as a game that has just ended or crashed may still hold it. Call <see cref="Recover"/> next.
    /// </summary>
    public static SaveFolder Open(string path)
    {
        Create(path);
        for (var waited = 0; waited < LockTimeout; waited += RetryDelay)
        {
            if (TryHold(System.IO.Path.Combine(path, LockFile)) is { } own)
                return new(path, own);
            Thread.Sleep(RetryDelay);
        }
        for (var number = 2; ; number++)
        {
            var candidate = $"{System.IO.Path.TrimEndingDirectorySeparator(path)} {number}";
            Create(candidate);
            if (TryHold(System.IO.Path.Combine(candidate, LockFile)) is { } hold)
                return new(candidate, hold);
        }
    }

    /// <summary>
    /// Opens a folder that can't be locked, as on a read-only disk. It must not be written. Returns null if it can't be read either.
    /// </summary>
    public static SaveFolder? OpenToRead(string path)
    {
        try
        {
            _ = Directory.GetFiles(path);
            return new(path, hold: null);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>
    /// Whether a file may be intact although it can't be read now: another program uses it, or the player has no right to read it.
    /// </summary>
    public static bool IsBlocked(Exception exception) =>
        exception is UnauthorizedAccessException || LockedErrors.Contains(exception.HResult);

    public IReadOnlyCollection<string> Keys(string kind) =>
        [.. Directory.EnumerateFiles(Path, $"*.{kind}").Select(file => FileNames.KeyOf(System.IO.Path.GetFileNameWithoutExtension(file)))];

    /// <summary>Returns the text of a file, or an empty text if there is none. Needs no lock: writers only replace whole files.</summary>
    /// <param name="isPatient">Whether to wait a while if another program blocks the file.</param>
    public string Read(string key, string kind, bool isPatient = true)
    {
        var text = "";
        Patiently(() => text = File.Exists(FileOf(key, kind)) ? File.ReadAllText(FileOf(key, kind)) : "", isPatient ? LongestHold : 0);
        return text;
    }

    public void Write(IReadOnlyCollection<KeyValuePair<string, string>> texts, string kind)
    {
        lock (gate)
        {
            if (isInterrupted)
                Recover();
            isInterrupted = true;
            foreach (var (key, text) in texts)
                WriteThrough(FileOf(key, kind) + New, text);
            // A single file is replaced in one step and needs no commit.
            if (texts.Count > 1)
                Commit();
            foreach (var (key, _) in texts)
                Replace(FileOf(key, kind));
            DiskSync.Folder(Path);
            if (texts.Count > 1)
                EndCommit();
            isInterrupted = false;
        }
    }

    public void SetAside(string key, string kind)
    {
        lock (gate)
        {
            var file = FileOf(key, kind);
            var aside = file + ".damaged";
            // Keep what was set aside before: it may be worth more.
            for (var number = 2; File.Exists(aside); number++)
                aside = $"{file}.damaged {number}";
            if (File.Exists(file))
                File.Move(file, aside);
        }
    }

    /// <summary>Finishes or discards an exchange that was interrupted by a crash or a full disk.</summary>
    public void Recover()
    {
        var isComplete = File.Exists(FileOf(Committed));
        foreach (var file in Directory.GetFiles(Path, "*" + New))
            if (isComplete)
                Replace(file[..^New.Length]);
            else
                Patiently(() => File.Delete(file));
        DiskSync.Folder(Path);
        EndCommit();
        isInterrupted = false;
    }

    public void Dispose() => hold?.Dispose();

    /// <summary>Creates a folder that only the current user can open, as it also holds the secret that protects the saves.</summary>
    private static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>Locks the folder of this file. Returns null if another game has locked it.</summary>
    private static FileStream? TryHold(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (LockedErrors.Contains(exception.HResult))
        {
            return null;
        }
    }

    /// <summary>Repeats an access to a file for a while if another program blocks the file.</summary>
    private static void Patiently(Action access, int longest = LongestHold)
    {
        for (var waited = 0; ; waited += RetryDelay)
            try
            {
                access();
                return;
            }
            catch (Exception exception) when (waited < longest && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(RetryDelay);
            }
    }

    /// <summary>Replaces a file by the new one that lies beside it.</summary>
    private static void Replace(string file) => Patiently(() => File.Move(file + New, file, overwrite: true));

    private void Commit()
    {
        DiskSync.Folder(Path);
        WriteThrough(FileOf(Committed), "");
        DiskSync.Folder(Path);
    }

    /// <summary>
    /// Removes the mark for good. If it came back after a power failure, it would make the half-written files of the next set seem
    /// complete.
    /// </summary>
    private void EndCommit()
    {
        Patiently(() => File.Delete(FileOf(Committed)));
        DiskSync.Folder(Path);
    }

    private static void WriteThrough(string file, string text)
    {
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        stream.Write(Encoding.UTF8.GetBytes(text));
        stream.Flush(flushToDisk: true);
    }

    private string FileOf(string key, string kind) => FileOf($"{FileNames.Of(key)}.{kind}");

    private string FileOf(string name) => System.IO.Path.Combine(Path, name);
}

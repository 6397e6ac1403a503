using System.Text;

namespace Drelan.Engine;

/// <summary>
/// A folder with one file a key. New files are written beside the old ones and then take their places, so a file is always
/// whole. The file "committed" says that a set of new files is complete: whoever finds it finishes the exchange.
/// </summary>
internal sealed class SaveFolder : IDisposable
{
    private const string New = ".new";
    private const string Committed = "committed";
    private const string LockFile = "lock";

    /// <summary>Milliseconds that a game takes to end, and between two looks whether it has.</summary>
    private const int LongestEnd = 5000, Again = 50;

    /// <summary>Milliseconds for which a virus scanner or a backup may hold a file.</summary>
    private const int LongestHold = 1000;

    private readonly Lock gate = new();
    private readonly FileStream hold;
    private bool isInterrupted;

    private SaveFolder(string path, FileStream hold)
    {
        (Path, this.hold) = (path, hold);
        Recover();
    }

    public string Path { get; }

    /// <summary>
    /// Opens the folder or, while another game has it, the next free one beside it: "Name 2", "Name 3". A game that has just ended
    /// or been killed may still hold its folder for a moment, and whoever starts it anew wants that one.
    /// </summary>
    public static SaveFolder Open(string path)
    {
        Create(path);
        for (var waited = 0; waited < LongestEnd; waited += Again)
        {
            if (TryHold(System.IO.Path.Combine(path, LockFile)) is { } own)
                return new(path, own);
            Thread.Sleep(Again);
        }
        for (var number = 2; ; number++)
        {
            var candidate = $"{System.IO.Path.TrimEndingDirectorySeparator(path)} {number}";
            Create(candidate);
            if (TryHold(System.IO.Path.Combine(candidate, LockFile)) is { } hold)
                return new(candidate, hold);
        }
    }

    public IReadOnlyCollection<string> Keys(string kind) =>
        [.. Directory.EnumerateFiles(Path, $"*.{kind}").Select(file => FileNames.KeyOf(System.IO.Path.GetFileNameWithoutExtension(file)))];

    /// <summary>Waits for no writer: files are exchanged, never changed.</summary>
    public string Read(string key, string kind)
    {
        for (var waited = 0; ; waited += Again)
            try
            {
                return File.Exists(FileOf(key, kind)) ? File.ReadAllText(FileOf(key, kind)) : "";
            }
            catch (IOException) when (waited < LongestHold)
            {
                Thread.Sleep(Again);
            }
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
            // A single file is exchanged in one go anyway.
            if (texts.Count > 1)
                Commit();
            foreach (var (key, _) in texts)
                File.Move(FileOf(key, kind) + New, FileOf(key, kind), overwrite: true);
            DiskSync.Folder(Path);
            if (texts.Count > 1)
                File.Delete(FileOf(Committed));
            isInterrupted = false;
        }
    }

    public void SetAside(string key, string kind)
    {
        lock (gate)
            if (File.Exists(FileOf(key, kind)))
                File.Move(FileOf(key, kind), FileOf(key, kind) + ".damaged", overwrite: true);
    }

    public void Dispose() => hold.Dispose();

    /// <summary>A new folder is nobody else's business: the key to the saves lies in it too.</summary>
    private static void Create(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private static FileStream? TryHold(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            return null;
        }
    }

    /// <summary>Finishes or forgets what was being written when the game died or the disk was full.</summary>
    private void Recover()
    {
        var isComplete = File.Exists(FileOf(Committed));
        foreach (var file in Directory.GetFiles(Path, "*" + New))
            if (isComplete)
                File.Move(file, file[..^New.Length], overwrite: true);
            else
                File.Delete(file);
        DiskSync.Folder(Path);
        File.Delete(FileOf(Committed));
        isInterrupted = false;
    }

    private void Commit()
    {
        DiskSync.Folder(Path);
        WriteThrough(FileOf(Committed), "");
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

using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Tests.Services;

public sealed class SaveStoreTests : IDisposable
{
    private const string VictimFolder = "KESH_TEST_VICTIM";

    private readonly string folder = Directory.CreateTempSubdirectory("kesh-saves-").FullName;

    public void Dispose()
    {
        foreach (var made in Directory.GetDirectories(Path.GetDirectoryName(folder)!, Path.GetFileName(folder) + "*"))
            Directory.Delete(made, recursive: true);
    }

    [Fact]
    public void Any_text_can_be_a_key_and_numbers_are_stored_separately()
    {
        string[] keys = ["", "PlayerState", "playerstate", "cloud-is", "a/../b", "Ключ %+", "+p"];
        using (var game = Start())
        {
            var store = game.Engine.Module<SaveStore>();
            store.SetTexts([.. keys.Select(key => KeyValuePair.Create(key, $"text of {key}"))]);
            store.SetNumber("PlayerState", 1);
        }
        using (var game = Start())
        {
            var store = game.Engine.Module<SaveStore>();
            Assert.Equal(keys.Order(), store.Keys.Order());
            Assert.All(keys, key => Assert.Equal($"text of {key}", store.GetText(key)));
            Assert.Equal((1, 7), (store.GetNumber("PlayerState"), store.GetNumber("cloud-is", 7)));
            Assert.Equal("", store.GetText("nobody"));
        }
    }

    [Fact]
    public void A_second_game_logs_a_warning_and_uses_its_own_folder()
    {
        using var first = Start();
        first.Engine.Module<SaveStore>().SetNumber("who", 1);
        using (var second =
            new TestGame(new() { SaveFolder = folder, LogSink = entry => Assert.Contains("Another game uses", entry.Text) }))
        {
            Assert.Equal(folder + " 2", second.Engine.Module<SaveStore>().Path);
            Assert.Equal(0, second.Engine.Module<SaveStore>().GetNumber("who"));
        }
        Assert.Equal(folder, first.Engine.Module<SaveStore>().Path);
    }

    [Fact]
    public void The_store_waits_for_a_file_that_another_program_holds()
    {
        using var game = Start();
        var store = game.Engine.Module<SaveStore>();
        store.SetNumber("who", 1);
        var backup = File.Open(Assert.Single(Directory.GetFiles(folder, "*.number")), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var release = new Thread(() =>
        {
            Thread.Sleep(100);
            backup.Dispose();
        });
        release.Start();
        Assert.Equal(1, store.GetNumber("who"));
        release.Join();
    }

    /// <summary>Windows doesn't replace a file that another program uses. Here, a folder stands for such a file.</summary>
    [Fact]
    public void A_save_that_another_program_uses_for_a_moment_is_replaced_after_it()
    {
        using var game = Start();
        var used = Directory.CreateDirectory(Path.Combine(folder, "what.text"));
        var release = new Thread(() =>
        {
            Thread.Sleep(100);
            used.Delete();
        });
        release.Start();
        game.Engine.Module<SaveStore>().SetTexts([new("what", "new")]);
        Assert.Equal("new", game.Engine.Module<SaveStore>().GetText("what"));
        release.Join();
    }

    [Fact]
    public void Both_copies_of_a_save_that_is_damaged_twice_are_kept()
    {
        using var game = Start();
        var store = game.Engine.Module<SaveStore>();
        foreach (var text in new[] { "first", "second" })
        {
            store.SetTexts([new("what", text)]);
            store.SetAside("what");
        }
        Assert.Equal(["first", "second"], Directory.GetFiles(folder, "*.damaged*").Order().Select(File.ReadAllText));
    }

    [Fact]
    public void A_game_started_while_the_last_one_still_ends_uses_the_same_saves()
    {
        var first = Start();
        first.Engine.Module<SaveStore>().SetNumber("who", 1);
        var ending = new Thread(() =>
        {
            Thread.Sleep(300);
            first.Dispose();
        });
        ending.Start();
        using var second = Start();
        Assert.Equal(1, second.Engine.Module<SaveStore>().GetNumber("who"));
        ending.Join();
    }

    [Fact]
    public void The_game_runs_without_a_writable_save_folder()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        using var game = new TestGame(new()
        {
            SaveFolder = Path.Combine(folder, "file", "saves"),
            LogSink = _ => throw new IOException("The log is on the same disk."),
        });
        var store = game.Engine.Module<SaveStore>();
        Assert.False(store.KeepsSaves);
        store.SetNumber("who", 1);
        Assert.Equal(1, store.GetNumber("who"));

        using var full = Start();
        store = full.Engine.Module<SaveStore>();
        Directory.Delete(folder, recursive: true);
        store.SetNumber("who", 1);
        var secret = store.GetSecret("key", 8);
        Assert.ThrowsAny<IOException>(() => store.SetTexts([new("what", "locked with the key")]));
        Assert.Equal((false, 1), (store.KeepsSaves, store.GetNumber("who")));
        Assert.Equal(secret, store.GetSecret("key", 8));
        Directory.CreateDirectory(folder);
        store.SetTexts([new("what", "locked with the key")]);
        Assert.True(store.KeepsSaves);
        Assert.Equal(["key.secret", "what.text", "who.number"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void A_user_without_a_folder_for_application_data_can_play()
    {
        if (!OperatingSystem.IsLinux() || !TestProcess.IsOwn())
            return;
        File.WriteAllText(Path.Combine(folder, "file"), "");
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", Path.Combine(folder, "file", "data"));
        Environment.SetEnvironmentVariable(SaveFolders.Variable, null);
        using var game = new TestGame(new()
        {
            SaveFolder = SaveFolders.Default,
            LogSink = _ => throw new UnauthorizedAccessException("The console is closed."),
        });
        Assert.False(game.Engine.Module<SaveStore>().KeepsSaves);
    }

    [Fact]
    public void Saves_in_a_folder_that_cannot_be_locked_are_read_but_not_changed()
    {
        using (var game = Start())
            game.Engine.Module<SaveStore>().SetNumber("who", 1);
        var lockFile = Path.Combine(folder, "lock");
        File.Delete(lockFile);
        Directory.CreateDirectory(lockFile);
        using (var game = new TestGame(new() { SaveFolder = folder, LogSink = _ => { } }))
        {
            var store = game.Engine.Module<SaveStore>();
            Assert.Equal((false, 1), (store.KeepsSaves, store.GetNumber("who")));
            store.SetNumber("who", 2);
        }
        Directory.Delete(lockFile);
        using (var game = Start())
            Assert.Equal(1, game.Engine.Module<SaveStore>().GetNumber("who"));
    }

    /// <summary>Another process saves pairs of equal texts, round after round, and is killed at a random moment.</summary>
    [Fact]
    public void A_killed_game_loses_no_finished_write_and_leaves_none_incomplete()
    {
        for (var kill = 0; kill < 4; kill++)
        {
            using var victim = Process.Start(new ProcessStartInfo("dotnet", [typeof(SaveStoreTests).Assembly.Location])
            {
                Environment = { [VictimFolder] = folder },
                RedirectStandardOutput = true,
            })!;
            var finished = "";
            for (var round = 0; round < 3 + kill * 7; round++)
                finished = victim.StandardOutput.ReadLine()!;
            victim.Kill();
            finished = victim.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).LastOrDefault(finished);
            victim.WaitForExit();

            using var game = Start();
            var (left, right) = (game.Engine.Module<SaveStore>().GetText("left"), game.Engine.Module<SaveStore>().GetText("right"));
            Assert.Equal(left, right);
            Assert.Equal(100_000, left.Length);
            Assert.InRange(int.Parse(left), int.Parse(finished), int.Parse(finished) + 1);
            Assert.DoesNotContain(Directory.GetFiles(folder), file => file.EndsWith(".new", StringComparison.Ordinal));
        }
    }

    /// <summary>What the process that will be killed does instead of running tests.</summary>
    [ModuleInitializer]
    internal static void SaveUntilKilled()
    {
        if (Environment.GetEnvironmentVariable(VictimFolder) is not { } folder)
            return;
        using var engine = new GameEngine(new() { SaveFolder = folder });
        var store = engine.Module<SaveStore>();
        for (var round = 1; round < 100_000; round++)
        {
            var text = $"{round}".PadLeft(100_000);
            store.SetTexts([new("left", text), new("right", text)]);
            Console.WriteLine(round);
        }
    }

    private TestGame Start() => new(new() { SaveFolder = folder });
}

using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Tests;

/// <summary>Runs a test once more in a process of its own, for what can only be said to a process when it starts.</summary>
internal static class TestProcess
{
    private const string Mark = "KESH_TEST_PROCESS";

    /// <summary>Gives the test a virtual screen with a real window, and hands that moves a real mouse.</summary>
    /// <returns>Whether this is the run on that screen. The other one has nothing left to do.</returns>
    public static bool HasScreen([CallerMemberName] string test = "")
    {
        if (Environment.GetEnvironmentVariable(Mark) is not null)
            return true;
        if (OperatingSystem.IsLinux())
            Run(test, Mark, "1", "xvfb-run", "-a", "-s", "-screen 0 1280x720x24");
        return false;
    }

    /// <summary>Fails when the test does there.</summary>
    /// <param name="before">A command that runs the rest.</param>
    public static void Run(string test, string variable, string value, params string[] before)
    {
        string[] words = [.. before, "dotnet", "test", typeof(TestProcess).Assembly.Location, "--filter", $"Name~{test}"];
        using var run = Process.Start(new ProcessStartInfo(words[0], words[1..]) { Environment = { [variable] = value }, RedirectStandardOutput = true })!;
        var said = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        Assert.True(run.ExitCode == 0, said);
    }
}

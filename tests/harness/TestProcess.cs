using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Tests;

/// <summary>Runs a test once more in a process of its own.</summary>
internal static class TestProcess
{
    private const string Mark = "KESH_TEST_PROCESS";

    /// <summary>For a test that does something to its whole process.</summary>
    /// <returns>Whether this is the run in that process. The other one has nothing left to do.</returns>
    public static bool IsOwn([CallerMemberName] string test = "")
    {
        if (Environment.GetEnvironmentVariable(Mark) is not null)
            return true;
        Run(test, Mark, "1");
        return false;
    }

    /// <summary>For what can only be said to a process when it starts. Fails when the test does there.</summary>
    public static void Run(string test, string variable, string value)
    {
        string[] words = ["test", typeof(TestProcess).Assembly.Location, "--filter", $"FullyQualifiedName~{test}", "--", "RunConfiguration.TreatNoTestsAsError=true"];
        using var run = Process.Start(new ProcessStartInfo("dotnet", words) { Environment = { [variable] = value }, RedirectStandardOutput = true })!;
        var said = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        Assert.True(run.ExitCode == 0, said);
    }
}

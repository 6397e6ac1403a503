using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Tests;

/// <summary>Runs a test once more in a process of its own.</summary>
internal static class TestProcess
{
    private const string Mark = "KESH_TEST_PROCESS";

    /// <summary>For a test that does something to its whole process.</summary>
    /// <param name="word">What the run in that process is to know.</param>
    /// <returns>The word, in that process. The other run has nothing left to do.</returns>
    public static string? Enter(string word, [CallerMemberName] string test = "")
    {
        if (Environment.GetEnvironmentVariable(Mark) is { } given)
            return given;
        Run(test, Mark, word);
        return null;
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

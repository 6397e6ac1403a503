using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Tests;

/// <summary>Runs a test again in a process of its own.</summary>
internal static class TestProcess
{
    private const string Mark = "KESH_TEST_PROCESS";

    /// <summary>For tests that change something in their whole process. Runs the calling test again in a new process.</summary>
    /// <returns>Whether this is the run in the new process. If not, the test has nothing left to do.</returns>
    public static bool IsOwn([CallerMemberName] string test = "")
    {
        if (Environment.GetEnvironmentVariable(Mark) is not null)
            return true;
        Run(test, Mark, "1");
        return false;
    }

    /// <summary>
    /// For settings that a process only reads when it starts. Runs a test in a new process with an environment variable, and
    /// fails if the test fails there.
    /// </summary>
    public static void Run(string test, string variable, string value)
    {
        string[] words = ["test", typeof(TestProcess).Assembly.Location, "--filter", $"FullyQualifiedName~{test}", "--",
            "RunConfiguration.TreatNoTestsAsError=true"];
        using var run =
            Process.Start(new ProcessStartInfo("dotnet", words) { Environment = { [variable] = value }, RedirectStandardOutput = true })!;
        var said = run.StandardOutput.ReadToEnd();
        run.WaitForExit();
        Assert.True(run.ExitCode == 0, said);
    }
}

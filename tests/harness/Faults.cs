namespace Drelan.Kesh.Tests;

/// <summary>Checks for tests that collect faults and describe each of them.</summary>
internal static class Faults
{
    /// <summary>
    /// Fails the test if there are faults, and lists them. <c>Assert.Empty</c> would show only the beginning of each of the first ones.
    /// </summary>
    public static void None(IEnumerable<string> found)
    {
        var faults = found.ToArray();
        Assert.True(faults.Length == 0, string.Join(Environment.NewLine, faults));
    }
}

namespace Drelan.Engine;

/// <summary>Where a player's saves live on this machine.</summary>
public static class SaveFolders
{
    /// <summary>The environment variable that moves them, so that several games on one machine keep apart.</summary>
    public const string Variable = "KESH_SAVES";

    /// <summary>The platform's usual place.</summary>
    public static string Default => Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } moved
        ? Path.GetFullPath(moved)
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Kesh", "Player");
}

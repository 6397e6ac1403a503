namespace Drelan.Engine;

/// <summary>Finds the folder of the player's saves on this machine.</summary>
public static class SaveFolders
{
    /// <summary>An environment variable that replaces the save folder, so that several games on a machine can use separate ones.</summary>
    public const string Variable = "KESH_SAVES";

    /// <summary>
    /// The folder from <see cref="Variable"/> or, if that is not set, the platform's usual folder for application data. It may not exist, and
    /// it may be impossible to create it.
    /// </summary>
    public static string Default => Environment.GetEnvironmentVariable(Variable) is { Length: > 0 } moved
        ? Path.GetFullPath(moved)
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Kesh", "Player");
}

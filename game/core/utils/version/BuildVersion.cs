using System.Reflection;

namespace Drelan.Kesh.Common.BuildTools.Version;

public sealed class BuildVersion
{
    /// <summary>The version of the project, without the commit hash.</summary>
    public string Version { get; } =
        typeof(BuildVersion).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+')[0];

    public string AccountId { get; init; } = "";
}

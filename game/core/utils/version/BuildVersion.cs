using System.Reflection;

namespace Drelan.Kesh.Common.BuildTools.Version;

/// <summary>Which build this is.</summary>
public sealed class BuildVersion
{
    /// <summary>As the project states it, without the mark of the commit.</summary>
    public string Version { get; } =
        typeof(BuildVersion).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+')[0];

    public string AccountId { get; init; } = "";
}

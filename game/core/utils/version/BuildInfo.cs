namespace Drelan.Kesh.Common.BuildTools.Version;

public enum BuildingType
{
    Manual = 0,
    Auto = 1,
}

/// <summary>A record of the build for whoever looks at its scene. The game does not read it.</summary>
public sealed class BuildInfo : Component
{
    public string Commit { get; set; } = "";

    public string BuildPackage { get; set; } = "";

    public string BuildDate { get; set; } = "";

    public BuildingType BuildingType { get; set; }
}

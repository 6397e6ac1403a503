namespace Drelan.Kesh.Common.BuildTools.Version;

public enum BuildingType
{
    Manual = 0,
    Auto = 1,
}

/// <summary>Describes the build in a scene, for people who open it. The game does not use it.</summary>
public sealed class BuildInfo : Component
{
    public string Commit { get; set; } = "";

    public string BuildPackage { get; set; } = "";

    public string BuildDate { get; set; } = "";

    public BuildingType BuildingType { get; set; }
}

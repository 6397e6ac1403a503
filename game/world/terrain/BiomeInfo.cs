using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Terrain;

public static class BiomeNames
{
    public const string Meadows = "Meadows";
    public const string Ponds = "Ponds";
    public const string Thicket = "Thicket";
    public const string PondsVizuv = "PondsVizuv";
}

public interface IBiomeInfo : IInfo
{
    float GetNightColdnessLevel();

    float GetDayColdnessLevel();

    /// <summary>Text key of the name.</summary>
    string GetTitle();

    /// <summary>The layers of the land that belong to the biome.</summary>
    IReadOnlyList<int> GetLayer();
}

public sealed record BiomeInfo([property: SelectiveString("Biome")] string Name) : IBiomeInfo
{
    public string Title { get; init; } = "";

    public IReadOnlyList<int> Layers { get; init; } = [];

    public float NightColdnessLevel { get; init; }

    public float DayColdnessLevel { get; init; }

    public string GetName() => Name;

    public float GetNightColdnessLevel() => NightColdnessLevel;

    public float GetDayColdnessLevel() => DayColdnessLevel;

    public string GetTitle() => Title;

    public IReadOnlyList<int> GetLayer() => Layers;
}

public sealed class BiomesDatabase(IEnumerable<BiomeInfo> entities) : Database<BiomeInfo>(entities);

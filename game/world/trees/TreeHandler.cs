namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Marks the template of something that the land is strewn with, so that each one of it has a record of its own.</summary>
public class TreeHandler : Component
{
    [SelectiveString("TerrainTreeTypes")]
    public string TreeTypeId { get; set; } = "";

    public TreeVariant Variant { get; set; }

    /// <summary>What grass is drawn with.</summary>
    public IReadOnlyList<Mesh> Lods { get; set; } = [];
}

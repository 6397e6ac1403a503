namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Marks a template of things that are scattered over the land, so that the state of each such thing is tracked.</summary>
public class TreeHandler : Component
{
    [SelectiveString("TerrainTreeTypes")]
    public string TreeTypeId { get; set; } = "";

    public TreeVariant Variant { get; set; }

    /// <summary>The meshes of the tufts; only for grass.</summary>
    public IReadOnlyList<Mesh> Lods { get; set; } = [];
}

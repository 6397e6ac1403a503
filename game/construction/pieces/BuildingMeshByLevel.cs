namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows a different mesh for each level of a building.</summary>
public sealed class BuildingMeshByLevel : Component
{
    /// <summary>The meshes, starting with that of level 0.</summary>
    public IReadOnlyList<SceneObject> LevelsMeshes { get; set; } = [];

    public void Init(int level)
    {
        for (var i = 0; i < LevelsMeshes.Count; i++)
            LevelsMeshes[i].SetActive(i == level);
    }
}

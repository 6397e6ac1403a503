namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows one look for each level.</summary>
public sealed class BuildingMeshByLevel : Component
{
    /// <summary>The first is that of level 0.</summary>
    public IReadOnlyList<SceneObject> LevelsMeshes { get; set; } = [];

    public void Init(int level)
    {
        for (var i = 0; i < LevelsMeshes.Count; i++)
            LevelsMeshes[i].SetActive(i == level);
    }
}

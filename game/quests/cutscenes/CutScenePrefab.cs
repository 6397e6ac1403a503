using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>One of the actors that a cut scene can use.</summary>
public sealed record CutSceneArchetypeContainer([property: SelectiveString("Archetype")] string Name, SceneObject ArchetypeGO);

/// <summary>The parts of a cut scene. Belongs on its template.</summary>
public sealed class CutScenePrefab : Component
{
    public CutSceneType CutSceneType { get; set; }

    public CutSceneTimeline PlayableDirector { get; set; } = null!;

    public PlayerMannequin? Mannequin { get; set; }

    public IReadOnlyList<CutSceneArchetypeContainer> CutSceneArchetypeContainer { get; set; } = [];
}

using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>One actor of several that a cut scene can have.</summary>
public sealed record CutSceneArchetypeContainer(string Name, SceneObject ArchetypeGO);

/// <summary>On the template of a cut scene: what belongs to it.</summary>
public sealed class CutScenePrefab : Component
{
    public CutSceneType CutSceneType { get; set; }

    public CutSceneTimeline PlayableDirector { get; set; } = null!;

    /// <summary>The player's figure takes part.</summary>
    public bool PlayerInCutscene { get; set; }

    public PlayerMannequin? Mannequin { get; set; }

    public IReadOnlyList<CutSceneArchetypeContainer> CutSceneArchetypeContainer { get; set; } = [];
}

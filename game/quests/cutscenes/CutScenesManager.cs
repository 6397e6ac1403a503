using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>
/// Plays one cut scene at a time. Meanwhile, the game's camera, screens and controls are off, and the player loses no health.
/// </summary>
[Singleton]
public sealed class CutScenesManager : Component, ICutScenesManager, IUIHider, IPostResolved
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private CutScenePrefab? currentCutScenePrefab;
    private Action? callback;
    private bool timelineEnded;
    private bool finished;
    private bool isQuestCutscenePlaying;

    public IReadOnlyList<CutScenePrefab> CutScenesPrefabs { get; set; } = [];

    public CutSceneFrame Frame { get; set; } = null!;

    public void PostResolved() => context.InjectDependenciesTo(Frame);

    public bool PlayCutScene(CutSceneType type, Action? callBackAfterCutScene)
    {
        if (finished)
        {
            finished = false;
            return false;
        }
        if (currentCutScenePrefab is not null)
            return true;
        var template = CutScenesPrefabs.First(scene => scene.CutSceneType == type);
        currentCutScenePrefab = poolManager.GetFromPool(template, Vector3.Zero, Quaternion.Identity);
        (callback, timelineEnded) = (callBackAfterCutScene, false);
        cameraManager.SetCameraState(false);
        if (playerManager.GetLocalPlayer() is { } player)
            player.PlayerHealth.IsInCutScene = true;
        panelManager.HideUI(this);
        var timeline = currentCutScenePrefab.PlayableDirector;
        if (terrainManager.TryGetPointOnTerrain(timeline.Transform.Position, out var ground))
            timeline.Transform.Position = ground;
        timeline.Stopped = () => timelineEnded = true;
        timeline.SceneObject.SetActive(true);
        Frame.Open(timeline);
        return true;
    }

    public bool IsCutScenePlaying() => currentCutScenePrefab is not null || isQuestCutscenePlaying;

    public void ToggleQuestCutScene(bool value) => isQuestCutscenePlaying = value;

    protected override void OnUpdate()
    {
        if (!timelineEnded || currentCutScenePrefab is not { } ended)
            return;
        foreach (var actor in ended.CutSceneArchetypeContainer)
            actor.ArchetypeGO.SetActive(false);
        ended.Mannequin?.SceneObject.SetActive(true);
        (currentCutScenePrefab, timelineEnded, finished) = (null, false, true);
        Frame.Close();
        panelManager.UnhideUI(this);
        cameraManager.SetCameraState(true);
        if (playerManager.GetLocalPlayer() is { } player)
            player.PlayerHealth.IsInCutScene = false;
        callback?.Invoke();
        poolManager.ReturnToPool(ended);
    }
}

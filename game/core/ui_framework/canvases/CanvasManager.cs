/*
 * Links the canvas of the open scene with the menu camera, the panel managers and the listeners to
 * pause events. PostResolved has to run first, because it creates the event controller that the
 * listener methods and OpenSceneView use. The canvas is kept from SetSceneCanvas until a local
 * scene is unloaded; while there is none, calls meant for it are skipped.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.UICamera;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Global.CanvasManager;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class CanvasManager : Component, ICanvasManager, IPostResolved
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IUICameraManager uiCameraManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>
    /// There is no call to unregister, so destroyed managers stay listed until a reset or a scene
    /// unload prunes them.
    /// </summary>
    private readonly List<IPanelManager> activePanelManagers = [];
    private ISceneCanvas? sceneCanvas;
    private EventController<PauseEvent, PauseEventParametrs> eventController = null!;

    public void PostResolved()
    {
        if (loadSceneManager.IsAnyMissionSceneLoaded())
            uiCameraManager.SetMenuCameraState(false);
        loadSceneManager.AddListener<UnloadSceneEvent>(OnSceneUnloaded, EventContextType.Global);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
    }

    public void AddListener<TA>(Action<PauseEventParametrs> action, EventContextType eventContextType) where TA : PauseEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<PauseEventParametrs> action, EventContextType eventContextType) where TR : PauseEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void SetSceneCanvas(ISceneCanvas sceneCanvas) => this.sceneCanvas = sceneCanvas;

    public void OpenSceneView()
    {
        uiCameraManager.SetMenuCameraState(false);
        sceneCanvas?.OpenSceneView();
        // Raised last, so that listeners find the camera switched and the view opened; it is
        // raised even without a canvas.
        eventController.RaiseEvent<PauseDeactivateEvent>(default);
    }

    public void PanelManagerResolved(IPanelManager panelManager) => activePanelManagers.Add(panelManager);

    public void ResetAllActiveInputCallers()
    {
        activePanelManagers.RemoveAll(panelManager => !panelManager.IsAlive());
        // Counting down by index tolerates a manager being added during a reset, where foreach
        // would throw.
        for (var i = activePanelManagers.Count - 1; i >= 0; i--)
            activePanelManagers[i].ResetActiveInputCallers();
    }

    public void OnOpenContentPanel() => sceneCanvas?.OnOpenContentPanel();

    public void OpenWaitingPanel(string text) =>
        sceneCanvas?.ToggleWaitingPanel(true, text.Length > 0 ? localizationManager.Translate(text) : "", -1);

    protected override void OnDestroyed()
    {
        if (loadSceneManager.IsAlive())
            loadSceneManager.RemoveListener<UnloadSceneEvent>(OnSceneUnloaded, EventContextType.Global);
    }

    private void OnSceneUnloaded(SceneEventParametrs parameters)
    {
        activePanelManagers.RemoveAll(panelManager => !panelManager.IsAlive());
        // Unloading a scene of another context type keeps the canvas.
        if (parameters.Info.ContextType == SceneContextType.Local)
            sceneCanvas = null;
    }
}

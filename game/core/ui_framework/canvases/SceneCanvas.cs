using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.WaitingPanel;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Stands on the root canvas of a scene, which is one of its preset objects. Each view is an inactive child.</summary>
[Singleton]
[PostResolveDependency(typeof(ICanvasManager), typeof(ICameraManager), typeof(IChangeModeManager), typeof(ILoadSceneManager))]
public sealed class SceneCanvas : Component, ISceneCanvas, IPostResolved
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ICanvasManager canvasManager = null!;
    [Inject] private readonly IPanelManager panelManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IChangeModeManager changeModeManager = null!;

    private GifAnimator? gifAnimator;
    private IView? previousControlPanel;
    private bool isResolved;
    private bool isCreated;

    /// <summary>Covers everything while the player has to wait.</summary>
    public SceneObject? WaitingPanel { get; set; }

    /// <summary>None takes the first text in the waiting panel.</summary>
    public Label? WaitingText { get; set; }

    /// <summary>Shown when no other content was open.</summary>
    public BaseView DefaultView { get; set; } = null!;

    public void PostResolved()
    {
        if (SceneObject.Parent is not null)
            throw new InvalidOperationException("Canvas should be root object");
        gifAnimator = WaitingPanel?.GetBelow<GifAnimator>(inactiveToo: true);
        WaitingText ??= WaitingPanel?.GetBelow<Label>(inactiveToo: true);
        changeModeManager.SetCanvasManager(this);
        canvasManager.SetSceneCanvas(this);
        cameraManager.SetCameraState(false);
        loadSceneManager.AddListener<BeforeLoadSceneEvent>(CloseAll, EventContextType.Scene);
        isResolved = true;
        if (isCreated)
            OpenSceneView();
    }

    public void OpenSceneView()
    {
        SceneObject.SetActive(true);
        (previousControlPanel.IsAlive() ? previousControlPanel : DefaultView).Open();
        cameraManager.SetCameraState(true);
    }

    public void CloseSceneView()
    {
        SceneObject.SetActive(false);
        DefaultView.Open();
        previousControlPanel = panelManager.GetCurrentOpenedContentView();
        previousControlPanel?.Close();
        cameraManager.SetCameraState(false);
    }

    public void OnOpenContentPanel()
    {
        if (panelManager.GetCurrentOpenedContentView() is { } content)
            previousControlPanel = content;
    }

    public void ToggleWaitingPanel(bool status, string text, float timer)
    {
        if (WaitingPanel is null)
            return;
        WaitingPanel.SetActive(status);
        if (status && timer > 0)
            gifAnimator?.SetTimer(timer);
        if (WaitingText is not null)
            WaitingText.Text = text;
    }

    /// <summary>
    /// The scene's objects wake when all its services have started: only then can the default view and its controller answer.
    /// </summary>
    protected override void OnCreated()
    {
        isCreated = true;
        if (isResolved)
            OpenSceneView();
    }

    protected override void OnDestroyed()
    {
        if (isResolved && loadSceneManager.IsAlive())
            loadSceneManager.RemoveListener<BeforeLoadSceneEvent>(CloseAll, EventContextType.Scene);
    }

    private void CloseAll(SceneEventParametrs parameters) => panelManager.CloseAllPanels();
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.WaitingPanel;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>
/// The component of a scene's root canvas. The canvas must be a preset object of the scene's context, and each view an inactive
/// child of it.
/// </summary>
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

    /// <summary>The panel that covers the screen while the player has to wait.</summary>
    public SceneObject? WaitingPanel { get; set; }

    /// <summary>Label of the waiting panel. Null uses the panel's first label.</summary>
    public Label? WaitingText { get; set; }

    /// <summary>The view that opens if no other content was open before.</summary>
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
        // Screens that were opened before may have moved to the front.
        WaitingPanel.SetLast();
        if (status && timer > 0)
            gifAnimator?.SetTimer(timer);
        if (WaitingText is not null)
            WaitingText.Text = text;
    }

    /// <summary>
    /// Opens the first view. Objects of the scene wake only after all its services have started, and the view's controller needs
    /// them.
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

    /// <summary>A view that fails to close must not keep the next scene from loading.</summary>
    private void CloseAll(SceneEventParametrs parameters) => Engine.Log.Guard(this, panelManager.CloseAllPanels);
}

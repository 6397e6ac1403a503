using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Ties the screens of whatever scene is open to the rest of the application.</summary>
public interface ICanvasManager : IBean, IEventController<PauseEvent, PauseEventParametrs>
{
    void SetSceneCanvas(ISceneCanvas sceneCanvas);

    /// <summary>Leaves the menu's scenery for the scene's own screens and camera.</summary>
    void OpenSceneView();

    void PanelManagerResolved(IPanelManager panelManager);

    /// <summary>Puts the on-screen controls of every open view at rest.</summary>
    void ResetAllActiveInputCallers();

    void OnOpenContentPanel();

    /// <summary>Covers the screen for two seconds.</summary>
    /// <param name="text">A text key, or nothing.</param>
    void OpenWaitingPanel(string text);
}

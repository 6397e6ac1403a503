using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>Connects the canvas of the open scene with the rest of the application.</summary>
public interface ICanvasManager : IBean, IEventController<PauseEvent, PauseEventParametrs>
{
    void SetSceneCanvas(ISceneCanvas sceneCanvas);

    /// <summary>Switches from the scenery of the menu to the screens and the camera of the scene.</summary>
    void OpenSceneView();

    void PanelManagerResolved(IPanelManager panelManager);

    /// <summary>Resets the on-screen controls of every open view, as if the player had released them.</summary>
    void ResetAllActiveInputCallers();

    void OnOpenContentPanel();

    /// <summary>Covers the screen for two seconds.</summary>
    /// <param name="text">The text key of the message, or an empty string.</param>
    void OpenWaitingPanel(string text);
}

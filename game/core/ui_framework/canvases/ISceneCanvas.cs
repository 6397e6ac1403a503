using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>The root canvas of a scene.</summary>
public interface ISceneCanvas : IBean
{
    /// <summary>Shows the scene's views and turns its camera on.</summary>
    void OpenSceneView();

    void CloseSceneView();

    void OnOpenContentPanel();

    /// <summary>Shows or hides the panel that covers the screen while the player has to wait.</summary>
    /// <param name="text">The translated message.</param>
    /// <param name="timer">Seconds of real time until the panel is hidden. 0 or less means two seconds.</param>
    void ToggleWaitingPanel(bool status, string text, float timer);
}

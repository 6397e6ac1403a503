using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CanvasManager;

/// <summary>The root canvas of a scene with screens.</summary>
public interface ISceneCanvas : IBean
{
    /// <summary>Shows the scene's screens and turns its camera on.</summary>
    void OpenSceneView();

    void CloseSceneView();

    void OnOpenContentPanel();

    /// <summary>Shows or hides the panel that covers everything while the player has to wait.</summary>
    /// <param name="text">Already translated.</param>
    /// <param name="timer">Real seconds until it hides by itself; 0 or less takes two.</param>
    void ToggleWaitingPanel(bool status, string text, float timer);
}

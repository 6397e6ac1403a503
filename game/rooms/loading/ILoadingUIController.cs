using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

/// <summary>
/// The screen that covers every change of scene. Listeners outlive scenes, and are dropped when their owner has been destroyed.
/// </summary>
public interface ILoadingUIController : IUIController, IEventController<LoadingEvent, LoadingEventParameters>
{
    void OpenLoading();

    /// <summary>Shows a full bar, and closes the screen on the next frame.</summary>
    void CloseLoading();

    bool IsOpen();
}

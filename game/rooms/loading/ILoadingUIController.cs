using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.Loading;

/// <summary>The screen that covers every change of scene. Its listeners outlive scenes until their owner is destroyed.</summary>
public interface ILoadingUIController : IUIController, IEventController<LoadingEvent, LoadingEventParameters>
{
    void OpenLoading();

    /// <summary>Shows a full bar and is gone with the next frame.</summary>
    void CloseLoading();

    bool IsOpen();
}

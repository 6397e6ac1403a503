using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The deciding half of a screen, which other services talk to. It hears of focus before it hears of opening.</summary>
public interface IUIController : IBean
{
    void OnOpen();

    void OnClose();

    void OnFocus();

    void OnFocusLost();
}

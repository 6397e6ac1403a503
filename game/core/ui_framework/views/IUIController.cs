using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>
/// The logic of a screen, which other services talk to. When a screen opens, <see cref="OnFocus"/> is called before
/// <see cref="OnOpen"/>.
/// </summary>
public interface IUIController : IBean
{
    void OnOpen();

    void OnClose();

    void OnFocus();

    void OnFocusLost();
}

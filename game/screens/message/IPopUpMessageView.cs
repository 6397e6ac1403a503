using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.PopUpMessage;

public interface IPopUpMessageView : IView
{
    /// <param name="turns">The icon turns while the player waits.</param>
    void Open(string message, string titleText, string buttonText, Sprite? icon, bool turns);

    void Init();
}

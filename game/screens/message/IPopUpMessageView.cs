using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.PopUpMessage;

public interface IPopUpMessageView : IView
{
    /// <param name="turns">Whether the icon turns, which shows that the player has to wait.</param>
    void Open(string message, string titleText, string buttonText, Sprite? icon, bool turns);

    void Init();
}

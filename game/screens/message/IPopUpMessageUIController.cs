using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.PopUpMessage;

public enum PopUpType
{
    Default = 0,
    Error = 1,
    Info = 2,
    Lock = 3,
    Spinner = 4,
}

/// <summary>Shows a message with one button. Errors at the start of a game are shown here as well.</summary>
public interface IPopUpMessageUIController : IUIController
{
    /// <param name="message">The text, already translated.</param>
    void Open(string message, PopUpType popUpType);
}

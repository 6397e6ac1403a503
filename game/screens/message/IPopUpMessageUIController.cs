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

/// <summary>A message with one button. Errors of starts show themselves here.</summary>
public interface IPopUpMessageUIController : IUIController
{
    /// <param name="message">Already translated.</param>
    void Open(string message, PopUpType popUpType);
}

using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.YesNoView;

/// <summary>
/// The one question dialog of the game. A pressed button runs its action and then closes the dialog, also when the action has
/// asked the next question.
/// </summary>
public interface IYesNoView : IView
{
    void OpenWithSpecificConfig(YesNoViewConfig viewConfig);

    /// <summary>Asks with the buttons "YES" and "NO".</summary>
    /// <param name="message">A text key.</param>
    void OpenWithStandardConfig(string message, Action? yesAction, Action? noAction);
}

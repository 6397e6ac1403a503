using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.YesNoView;

/// <summary>
/// The confirmation dialog of the game. A click runs the action of the button and then closes the dialog, even if the action has
/// just opened it with another question.
/// </summary>
public interface IYesNoView : IView
{
    void OpenWithSpecificConfig(YesNoViewConfig viewConfig);

    /// <summary>Opens the dialog with the buttons "YES" and "NO".</summary>
    /// <param name="message">The text key of the question.</param>
    void OpenWithStandardConfig(string message, Action? yesAction, Action? noAction);
}

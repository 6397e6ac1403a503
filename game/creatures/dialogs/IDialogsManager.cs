using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Starts and ends conversations, one at a time.</summary>
public interface IDialogsManager : IUIController
{
    /// <inheritdoc cref="StartDialog(string, string[], Action?, string, string)"/>
    /// <param name="injectedtext">Takes the first place in the phrases; empty for none.</param>
    void StartDialog(string dialogName, Action? callback, string additionalText, string injectedtext, string forcedPhrase);

    /// <param name="dialogName">Of a conversation that doesn't exist, nothing happens.</param>
    /// <param name="injectedtexts">Take the places "{0}", "{1}" in the phrases.</param>
    /// <param name="callback">Runs once the conversation ends in an agreement. Without one, only the answers that agree to nothing can be given.</param>
    /// <param name="additionalText">Follows the phrases that allow it, on a line of its own.</param>
    /// <param name="forcedPhrase">Text key of what is said instead of the first phrase.</param>
    void StartDialog(string dialogName, string[] injectedtexts, Action? callback, string additionalText, string forcedPhrase);

    /// <summary>Ends whatever conversation is open, without any agreement. Does nothing when none is.</summary>
    void CloseCurrentDialog();
}

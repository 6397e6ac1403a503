using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Starts and ends conversations, one at a time.</summary>
public interface IDialogsManager : IUIController
{
    /// <inheritdoc cref="StartDialog(string, string[], Action?, string, string)"/>
    /// <param name="injectedtext">Text for the place "{0}" in the phrases. Empty for none.</param>
    void StartDialog(string dialogName, Action? callback, string additionalText, string injectedtext, string forcedPhrase);

    /// <param name="dialogName">Name of the conversation. If it doesn't exist, nothing happens.</param>
    /// <param name="injectedtexts">Texts for the places "{0}", "{1}" and so on in the phrases.</param>
    /// <param name="callback">Called when the conversation ends with an agreement. If null, only the answers that agree to nothing can be
    /// given.</param>
    /// <param name="additionalText">Text that is added to the phrases that allow it, on a line of its own.</param>
    /// <param name="forcedPhrase">Translation key of a phrase that replaces the first one. Empty for none.</param>
    void StartDialog(string dialogName, string[] injectedtexts, Action? callback, string additionalText, string forcedPhrase);

    /// <summary>Ends the open conversation without an agreement. Does nothing if none is open.</summary>
    void CloseCurrentDialog();
}

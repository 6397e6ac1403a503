using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>The screen of a conversation: the speaker, what he says, and the answers.</summary>
public interface IDialogsView : IView
{
    /// <summary>Whether the player has left the last conversation with the back key, and so may not have heard all of it.</summary>
    bool IsBrokenOff { get; }

    void StartDialog(IDialogObject dialogObject, Action? callback, string additionalText, string injectedtext, string forcedPhrase);

    void StartDialog(IDialogObject dialogObject, string[] injectedTexts, Action? callback, string additionalText, string forcedPhrase);

    void SetDialogNode(DialogNode dialogNode);

    /// <summary>Keeps the callback of this conversation from being called: nothing is agreed to.</summary>
    void DisableCallback();

    /// <summary>The buttons of the answers.</summary>
    IReadOnlyList<SceneObject> GetButtons();

    /// <summary>Called for a tap beside the answers, which closes some conversations.</summary>
    void ClosePanelClicked();
}

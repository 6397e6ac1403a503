using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Shows who speaks, what is said, and the answers.</summary>
public interface IDialogsView : IView
{
    void StartDialog(IDialogObject dialogObject, Action? callback, string additionalText, string injectedtext, string forcedPhrase);

    void StartDialog(IDialogObject dialogObject, string[] injectedTexts, Action? callback, string additionalText, string forcedPhrase);

    void SetDialogNode(DialogNode dialogNode);

    /// <summary>Whatever comes now, nothing is agreed to.</summary>
    void DisableCallback();

    /// <summary>The buttons of the answers.</summary>
    IReadOnlyList<SceneObject> GetButtons();

    /// <summary>A tap beside the answers, which ends some conversations.</summary>
    void ClosePanelClicked();
}

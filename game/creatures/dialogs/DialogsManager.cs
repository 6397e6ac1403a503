/*
 * Looks a conversation up by name and hands it to the view, which holds the state of the running
 * dialog. The lookup comes before the view opens, so an unknown name leaves the screen as it is.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

[Singleton]
public sealed class DialogsManager : BaseUIController, IDialogsManager
{
    [Inject] private readonly IDialogsView view = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public void StartDialog(string dialogName, Action? callback, string additionalText, string injectedtext, string forcedPhrase) =>
        StartDialog(dialogName, injectedtext.Length > 0 ? [injectedtext] : [], callback, additionalText, forcedPhrase);

    public void StartDialog(string dialogName, string[] injectedtexts, Action? callback, string additionalText, string forcedPhrase)
    {
        if (databaseManager.GetInfo<DialogObject>(dialogName) is not { } dialog)
            return;
        view.Open();
        view.StartDialog(dialog, injectedtexts, callback, additionalText, forcedPhrase);
    }

    public void CloseCurrentDialog()
    {
        if (!view.IsActive())
            return;
        // Has to come before Close, which invokes the callback if it is still enabled.
        view.DisableCallback();
        view.Close();
    }
}

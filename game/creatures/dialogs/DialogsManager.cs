using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Nobody has anything to say yet.</summary>
[Singleton]
public sealed class DialogsManager : BaseUIController, IDialogsManager, IAbsent
{
    public void StartDialog(string dialogName, Action? callback, string additionalText, string injectedtext, string forcedPhrase) { }

    public void StartDialog(string dialogName, string[] injectedtexts, Action? callback, string additionalText, string forcedPhrase) { }

    public void CloseCurrentDialog() { }
}

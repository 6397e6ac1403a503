using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.YesNoView;

namespace Drelan.Kesh.Mission.MenuUI;

[Singleton]
[PostResolveDependency(typeof(IChangeModeManager))]
public sealed class GameplayMenuUiController : BaseUIController, IGameplayMenuUiController
{
    private const string GoToMenuQuestionTextKey = "GoToMenuQuestionTextKey";

    [Inject] private readonly IChangeModeManager changeModeManager = null!;
    [Inject] private readonly IYesNoView yesNoView = null!;

    public void OpenMenu()
    {
        if (Engine.Module<SaveStore>().KeepsSaves)
            yesNoView.OpenWithStandardConfig(GoToMenuQuestionTextKey, changeModeManager.OpenMenu, null);
        else
            // The usual question promises that everything is kept.
            yesNoView.OpenWithSpecificConfig(new(
                new(true, "LEAVE GAME", changeModeManager.OpenMenu), new(true, "BACK TO GAME"), null, SaveWarning.SavesNotKeptMessageKey));
    }

    public bool HasOnlineStatus() => changeModeManager.HasOnlineStatus();

    public bool HasOfflineStatus() => changeModeManager.HasOfflineStatus();

    public bool HasMasterClient() => changeModeManager.HasMasterClient();

    public bool HasConnect() => changeModeManager.HasRoomOnlineConnect();

    public void CreateOnlineFromOffline() => changeModeManager.CreateOnline();

    public void CreateOffline() => changeModeManager.CreateOffline();

    public void CreateOnlineWithRoomChange() => changeModeManager.CreateOnlineWithRoomIdChange();

    public void AskToCreateOffline() =>
        yesNoView.OpenWithStandardConfig(HasMasterClient() ? "INVITE ALONE QUESTION" : "GO HOME QUESTION", CreateOffline, null);

    public void AskToChangeRoom() => yesNoView.OpenWithSpecificConfig(
        new(new(true, "CHANGE CODE", CreateOnlineWithRoomChange), new(true, "NO"), null, "INVITE CHANGE QUESTION"));
}

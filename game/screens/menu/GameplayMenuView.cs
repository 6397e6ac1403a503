using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.InviteFriend;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.Quest;

namespace Drelan.Kesh.Mission.MenuUI;

[Singleton]
public sealed class GameplayMenuView : BaseView, IGameplayMenuView, IBackButtonListener
{
    [Inject] private readonly IGameplayMenuUiController controller = null!;
    [Inject] private readonly ICustomizationUIController customization = null!;
    [Inject] private readonly IInAppStoreUIController store = null!;
    [Inject] private readonly IInviteFriendView inviteFriendView = null!;
    [Inject] private readonly IPetsPanelView petsPanelView = null!;
    [Inject] private readonly IOptionsView optionsView = null!;
    [Inject] private readonly IQuestUIController quests = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    public MenuParts Parts { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Toolbar;

    public override void Open()
    {
        base.Open();
        // Put the menu in front of all screens, and of the lessons.
        SceneObject.SetLast();
        var (isHost, isOffline) = (controller.HasMasterClient(), controller.HasOfflineStatus());
        Parts.CreateOnline.SetActive(isOffline);
        Parts.Invite.SetActive(!isOffline);
        Parts.ChangeRoom.SetActive(!isOffline && isHost);
        Parts.CreateOffline.SetActive(!isOffline);
        Parts.Code.SetActive(controller.HasConnect());
    }

    public void PetsButtonClick() => LeaveFor(petsPanelView.Open);

    public void CustomizationButtonClick() => LeaveFor(customization.OpenClose);

    public void ShopButtonClick() => LeaveFor(store.OpenStore);

    public void InviteFriendsButtonClick() => LeaveFor(inviteFriendView.Open);

    public void PhoneButtonClick() => LeaveFor(quests.Open);

    public void SettingsButtonClick() => LeaveFor(optionsView.Open);

    public void ExitToMainMenuButtonClick() => controller.OpenMenu();

    public void CreateOnlineButtonClick() => controller.CreateOnlineFromOffline();

    public void CreateOnlineWithChangeRoomButtonClick() => controller.AskToChangeRoom();

    public void CreateOfflineButtonClick() => controller.AskToCreateOffline();

    public void CopyCodeClick()
    {
        Engine.Module<InputDevices>().Clipboard = gameIdManager.GetCurrentGameId();
        announcementsManager.ShowAnnouncement(localizationManager.Translate("CODE COPIED"));
    }

    public void ClosePanelButtonClick() => Close();

    public void BackButtonClicked(bool isSceneContext) => Close();

    private void LeaveFor(Action open)
    {
        Close();
        open();
    }
}

/*
 * Shows the join code, or asks before the world is opened, closed or given another code. Open
 * picks the first panel by whether the menu reports a connection, and OpenSelectedPanel then keeps
 * a single panel active. Choices that change the connection pass through Leave, which runs the
 * menu's action and closes the view. The text of the copy button runs on its own timer, checked in
 * OnUpdate.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.MenuUI;

namespace Drelan.Kesh.Mission.InviteFriend;

/// <summary>The parts of the screen for inviting friends. Only one of its panels is open at a time.</summary>
public sealed class InviteParts
{
    public SceneObject InviteYesNo { get; set; } = null!;

    public SceneObject ChangeCodeYesNo { get; set; } = null!;

    public SceneObject MakeOfflineYesNo { get; set; } = null!;

    public SceneObject CopyCodePanel { get; set; } = null!;

    public SceneObject ChangeCodeButton { get; set; } = null!;

    public SceneObject MakeOfflineButton { get; set; } = null!;

    public SceneObject DisconnectButton { get; set; } = null!;

    public Button CopyButton { get; set; } = null!;

    public Label GameCodeText { get; set; } = null!;

    /// <summary>The address that friends need besides the code.</summary>
    public Label AddressText { get; set; } = null!;
}

/// <summary>Shows the code with which friends can join, and opens or closes the world to them.</summary>
[Singleton]
public sealed class InviteFriendView : BaseView, IInviteFriendView, IBackButtonListener
{
    private const string ChangeCodeKey = "CHANGE CODE";
    private const string CreateOnlineKey = "CREATE ONLINE";

    /// <summary>Seconds of real time for which the button says that the code has been copied.</summary>
    private const double CopiedTime = 2;

    [Inject] private readonly IInviteFriendUIController controller = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly IGameplayMenuUiController menu = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    /// <summary>
    /// Read once in Open and used whenever the code panel is shown, until the view is opened again.
    /// </summary>
    private bool hasMasterClient;
    /// <summary>
    /// Real time at which the copied text ends; 0 while it isn't shown.
    /// </summary>
    private double copiedUntil;

    public InviteParts Parts { get; } = new();

    public bool IsAsking => IsOpened && !Parts.CopyCodePanel.ActiveSelf;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void Open()
    {
        base.Open();
        // Has to be read before OpenInviteYesNo, which may show the code panel and set its buttons
        // by this value.
        hasMasterClient = menu.HasMasterClient();
        Parts.GameCodeText.Text = gameIdManager.GetCurrentGameId();
        var address = Engine.Rooms.Address;
        Parts.AddressText.Text = address is null ? "" : localizationManager.Fill("INVITE ADDRESS", address);
        // Removes a copied text that may remain from the last time the view was open.
        ShowCopied(false);
        OpenInviteYesNo();
    }

    public void OpenInviteYesNo()
    {
        var isOpen = menu.HasConnect();
        OpenSelectedPanel(invite: !isOpen, copyCode: isOpen);
    }

    public void OpenChangeCodeYesNo()
    {
        // Offline, the same button offers to create an online game, so it acts at once instead of
        // asking about a change of code.
        if (menu.HasOfflineStatus())
            StartOnline();
        else
            OpenSelectedPanel(changeCode: true);
    }

    public void OpenMakeOfflineYesNo() => OpenSelectedPanel(makeOffline: true);

    public void OpenCopyCodePanel() => OpenSelectedPanel(copyCode: true);

    public void StartOnline() => Leave(menu.CreateOnlineFromOffline);

    public void ChangeCode() => Leave(menu.CreateOnlineWithRoomChange);

    public void StartOffline() => Leave(menu.CreateOffline);

    public void ExitToMenu() => Leave(menu.OpenMenu);

    public void CopyCode()
    {
        // Only the code is copied; the address in AddressText is not.
        Engine.Module<InputDevices>().Clipboard = Parts.GameCodeText.Text;
        // Another tap starts the time anew: taps at seconds 10 and 11 keep the text until second
        // 13.
        copiedUntil = Engine.Clock.RealTime + CopiedTime;
        ShowCopied(true);
    }

    public void ClosePanel() => Close();

    public void BackButtonClicked(bool isSceneContext) => ClosePanel();

    protected override void OnUpdate()
    {
        // The check for 0 keeps the caption from being translated again in each update.
        if (copiedUntil > 0 && Engine.Clock.RealTime > copiedUntil)
            ShowCopied(false);
    }

    /// <summary>
    /// Panels that the caller doesn't name are closed, so each call should name exactly one.
    /// </summary>
    private void OpenSelectedPanel(bool invite = false, bool changeCode = false, bool makeOffline = false, bool copyCode = false)
    {
        Parts.InviteYesNo.SetActive(invite);
        Parts.ChangeCodeYesNo.SetActive(changeCode);
        Parts.MakeOfflineYesNo.SetActive(makeOffline);
        Parts.CopyCodePanel.SetActive(copyCode);
        if (copyCode)
            SetButtons(hasMasterClient);
    }

    private void SetButtons(bool isHost)
    {
        // An online host can change the code or go offline, an offline host can only create an
        // online game, and a guest can only disconnect.
        var isOffline = menu.HasOfflineStatus();
        Parts.ChangeCodeButton.SetActive(isHost);
        Parts.ChangeCodeButton.Get<Button>()!.Caption()!.Text = localizationManager.Translate(isOffline ? CreateOnlineKey : ChangeCodeKey);
        Parts.MakeOfflineButton.SetActive(isHost && !isOffline);
        Parts.DisconnectButton.SetActive(!isHost);
    }

    private void ShowCopied(bool isCopied)
    {
        if (!isCopied)
            copiedUntil = 0;
        Parts.CopyButton.Caption()!.Text = localizationManager.Translate(isCopied ? "INVITE COPIED" : "INVITE COPY");
    }

    /// <summary>Runs an action that may start the game anew, and closes the panel.</summary>
    private void Leave(Action then)
    {
        then();
        ClosePanel();
    }
}

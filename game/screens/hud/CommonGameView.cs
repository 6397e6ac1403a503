/*
 * Runs the HUD through the elements in Parts, which must be set before PostResolved. PostResolved
 * subscribes to tutorial, currency, story and language events, whose handlers redraw their share
 * of the screen; Open shows the rest. The buttons for inventory, craft, building and quests go
 * through Press, which holds the tutorial's lock, while others call their manager directly.
 * OnUpdate drives two slow checks, one for unclaimed rewards and one for tombs, and takes the
 * resurrect button away when the player lives again.
 */
using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>
/// The screen over the running game, with the buttons that lead to all other screens. While the tutorial points at one of the tool bar's
/// buttons, the others do nothing.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IEffectsManager), typeof(IMainQuestManager), typeof(ILocalizationManager), typeof(ITutorialManager),
    typeof(ICurrenciesManager))]
public sealed class CommonGameView : BaseView, ICommonGameView, IBackButtonListener
{
    private const float QuestCheckPeriod = 7, TombCheckPeriod = 0.5f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ICommonGameUIController controller = null!;
    [Inject] private readonly IInventoryUIController inventory = null!;
    [Inject] private readonly ICraftUIController craft = null!;
    [Inject] private readonly IBuildingUIController buildings = null!;
    [Inject] private readonly IBuildApplyView placement = null!;
    [Inject] private readonly IBoxUIController boxes = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IPetsPanelView pets = null!;
    [Inject] private readonly ICustomizationUIController customization = null!;
    [Inject] private readonly ISocialAnimsManager emotes = null!;
    [Inject] private readonly IInAppStoreUIController store = null!;
    [Inject] private readonly IGameplayMenuView menu = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IMapView map = null!;
    [Inject] private readonly ICurrenciesManager currencies = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly IQuestUIController questUIController = null!;
    [Inject] private readonly IQuestView questView = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly ITutorialView tutorialView = null!;
    [Inject] private readonly IPanelSwitcherToolBar panelsLocalToolBar = null!;
    [Inject] private readonly ILootMenuView lootMenuView = null!;

    /// <summary>
    /// Both checks are created in PostResolved, so OnUpdate must not run before it.
    /// </summary>
    private SlowUpdateProc questClaimCheckProc = null!;
    private SlowUpdateProc tombCheckProc = null!;

    public HudParts Parts { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void PostResolved()
    {
        base.PostResolved();
        // The story panel depends on whether the tutorial is active, so the end of the tutorial
        // redraws it just like a story event.
        tutorialManager.AddListener<TutorialScenarioEndEvent>(_ => ShowStory(), EventContextType.Scene);
        currencies.AddListener<OnCurrencyEvent>(_ => ShowGems(), EventContextType.Scene);
        mainQuestManager.AddListener<MainQuestEvent>(_ => ShowStory(), EventContextType.Scene);
        localizationManager.AddListener<LanguageChangedEvent>(_ => Speak(), EventContextType.Scene);
        // The events report only later changes, so the first state is drawn by hand here, and the
        // gems likewise below.
        ShowStory();
        if (Parts.QuestTrack is { } cards)
            context.InjectDependenciesTo(cards);
        (questClaimCheckProc, tombCheckProc) = (new(CheckQuests, QuestCheckPeriod), new(CheckTombs, TombCheckPeriod));
        SetActiveCrossHair(false);
        ShowGems();
        Parts.Debug.SetActive(false);
        // Inactive elements are included, since parts of the HUD are hidden at this moment and
        // would otherwise stay without their dependencies when shown later.
        foreach (var group in SceneObject.AllBelow<TutorialUiElement>(inactiveToo: true))
            SceneContext.Instance.InjectDependenciesTo(group);
    }

    public override void Open()
    {
        base.Open();
        Parts.GameId.Text = gameIdManager.GetCurrentGameId();
        Parts.InteractMenu.Open();
        lootMenuView.Open();
        ShowControls();
        panelsLocalToolBar.Close();
        Parts.ToolBar.SetIconsByType(ToolBarButtonsType.None);
        // Sets the glow now instead of waiting for the next periodic check.
        CheckQuests();
    }

    /// <summary>
    /// The interact and loot menus come and go with this screen, so Open and Close must treat the
    /// same ones. The interact menu may still be missing here, but not in Open.
    /// </summary>
    public override void Close()
    {
        base.Close();
        Parts.InteractMenu?.Close();
        lootMenuView.Close();
    }

    public void ShowControls() => Parts.Controls.SetActive(true);

    public void HideControls() => Parts.Controls.SetActive(false);

    public void OpenCloseInventory() =>
        Press(Parts.InventoryButton, ToolBarButtonsType.Inventory, inventory.OpenCloseInventory, inventory.IsActive());

    public void OpenCloseCraft() => Press(Parts.CraftButton, ToolBarButtonsType.Craft, () => craft.OpenCloseCraft(null), craft.IsActive());

    /// <summary>
    /// Building leads on to placement, which counts as open too: a player who is placing something
    /// during the tutorial can still press this button to get out.
    /// </summary>
    public void OpenCloseBuilding() =>
        Press(Parts.BuildButton, ToolBarButtonsType.Build, buildings.OpenCloseCraft, buildings.IsOpen() || placement.IsActive());

    /// <summary>
    /// No tool bar button lights up for the journal. The glow goes off with the press, and
    /// CheckQuests keeps it off while the journal is open.
    /// </summary>
    public void ToggleQuestButtonPressed() => Press(Parts.QuestButton, null, () =>
    {
        controller.ToggleQuest();
        Parts.QuestGlow.SetActive(false);
    }, questUIController.IsOpened());

    /// <summary>
    /// Opens the journal at the tracked quest; with none tracked, the press has no effect.
    /// </summary>
    public void GetRewardBtnClick()
    {
        if (questTrackManager.GetTracked() is { } tracked)
            questUIController.Open(tracked.questInfoId);
    }

    public void OpenHideEmotionsPanel()
    {
        var bar = Parts.Emotes;
        // Toggles the bar, so the check below reads the new state: cells are refreshed on opening,
        // not on closing. Fill also stops a close delay left from an earlier choice.
        bar.SceneObject.SetActive(!bar.SceneObject.ActiveSelf);
        Parts.ToolBar.SetIconsByType(ToolBarButtonsType.Emotion);
        if (bar.SceneObject.ActiveSelf)
            bar.Fill(emotes);
    }

    /// <summary>
    /// Choose marks the cell and starts the bar's delay of 0.4 seconds, after which the bar calls
    /// its Close action.
    /// </summary>
    public void Emote(int emoteNum)
    {
        Parts.Emotes.Choose(emoteNum);
        emotes.PlaySocialAnim(emoteNum);
    }

    public void OpenHideInAppPanel() => Parts.ToolBar.SetIconsByType(ToolBarButtonsType.InApp);

    public void OpenShopPanel() => store.OpenStore();

    public void OpenMapButtonClick() => mapManager.OpenMapView();

    public void OpenMenu() => menu.Open();

    /// <summary>
    /// Closes the menu or the emote bar, or opens the menu. This screen lies below the menu, but handles the key for both.
    /// </summary>
    public void BackButtonClicked(bool isSceneContext)
    {
        if (menu.IsActive())
            menu.Close();
        else if (Parts.Emotes.SceneObject.ActiveSelf)
            OpenHideEmotionsPanel();
        else
            menu.Open();
    }

    /// <summary>
    /// Unlike Press, this has no exception for a button or an open screen: an active tutorial view
    /// blocks it.
    /// </summary>
    public void OpenCloseCustomization()
    {
        if (!tutorialView.IsActive())
            customization.OpenClose();
    }

    /// <summary>The button stays until the player is alive: pressed a moment before he is a spirit, it has no effect yet.</summary>
    public void OnResurrectButtonClicked() => playerManager.ResurrectLocalPlayer();

    public void SelfDie() => playerManager.KillLocalPlayer();

    public void BoxInteractClick() => controller.BoxInteractClick();

    public void ToggleDebugButtonPressed() => controller.ToggleDebug();

    public void MainQuestPanelClicked() => Parts.Story.Tapped();

    public void CloseAllScreens()
    {
        craft.Close();
        inventory.Close();
        buildings.Close();
        pets.ClosePanel();
        placement.Close();
        boxes.Close();
        if (map.IsActive())
            map.Close();
        // The call toggles, so without the check it would open a closed bar.
        if (Parts.Emotes.SceneObject.ActiveSelf)
            OpenHideEmotionsPanel();
        questView.Close();
        // Comes last, so the controls are back even if one of the screens had hidden them.
        ShowControls();
    }

    public void SetCurrentWeaponIcon(Sprite? icon) => Parts.Weapons.Show(icon);

    public void SetActiveCrossHair(bool value) => Parts.CrossHair.SetActive(value);

    /// <summary>
    /// A null sprite hides the badge and leaves its text and icon as they were, unseen. Otherwise
    /// the level is filled into the translated text.
    /// </summary>
    public void SetQuestTrackBuildingUpgrade(Sprite? sprite, int lvl)
    {
        Parts.UpgradeBadge.SetActive(sprite is not null);
        if (sprite is null)
            return;
        Parts.UpgradeText.Text = localizationManager.Fill("UPGRADE_TO_LEVEL", lvl);
        Parts.UpgradeIcon.Sprite = sprite;
    }

    public void SetQuestRewardButton(bool v) => Parts.RewardButton.SetActive(v);

    public InteractMenuController GetInteractMenuController() => Parts.InteractMenu;

    public IMiniMapView? GetMiniMapView() => Parts.MiniMap;

    public void SetMiniMapActive(bool v) => Parts.MapContainer.SetActive(v);

    public void OnPlayerDeath() => Parts.ResurrectButton.SetActive(true);

    public SelectingScroll? GetQuestTrackView() => Parts.QuestTrack;

    public void ClearDefaultMark() => Parts.Mark.Clear();

    public void SetDefaultMarkDistanceText(string text) => Parts.Mark.DistanceText.Text = text;

    public void SetDefaultMarkPosition(Vector3 screenPoint) => Parts.Mark.Place(screenPoint);

    public void SetTargetMark(TargetMarkObject markObject)
    {
        markObject.SceneObject.SetParent(Parts.MarksPlace, keepWorldPose: false);
        // The mark keeps its local pose under the new parent, so its scale is set to 1 here,
        // whatever it was before.
        markObject.Transform.LocalScale = Vector3.One;
    }

    public SceneObject GetInventoryButton() => Parts.InventoryButton;

    public void SetReturnToBattlefieldTimer(int seconds)
    {
        Parts.ReturnToBattle.SceneObject.SetActive(true);
        Parts.ReturnToBattle.Text = localizationManager.Fill("ReturnToBattlefield", seconds);
    }

    public void HideReturnToBattlefieldTimer() => Parts.ReturnToBattle.SceneObject.SetActive(false);

    protected override void OnUpdate()
    {
        questClaimCheckProc.ProceedOnFixedUpdate();
        // Tombs are checked only while the button for resurrection is visible, which OnPlayerDeath
        // turns on.
        if (!Parts.ResurrectButton.ActiveSelf)
            return;
        tombCheckProc.ProceedOnFixedUpdate();
        // With no local player the pattern fails and the button stays.
        if (playerManager.GetLocalPlayer() is { IsLiving: true })
            Parts.ResurrectButton.SetActive(false);
    }

    /// <param name="button">The button that the tutorial may point at.</param>
    /// <param name="type">The button of the tool bar that lights up, if any.</param>
    /// <param name="isOpen">
    /// Whether the screen is open already, or the one that it has led to. Players can always leave an open screen.
    /// </param>
    private void Press(SceneObject button, ToolBarButtonsType? type, Action open, bool isOpen)
    {
        // Three things must hold to refuse a press: the tutorial runs, the screen is closed, and
        // the tutorial's last target is another button. With the target on craft, a press on
        // inventory is ignored unless the inventory is open.
        if (tutorialManager.IsTutorialActive() && !isOpen && tutorialView.GetLastTargetTransform() != button)
            return;
        if (type is { } lit)
            Parts.ToolBar.SetIconsByType(lit);
        open();
    }

    private void ShowStory() => Parts.Story.Show(mainQuestManager.GetCurrentPanelData(), tutorialManager.IsTutorialActive());

    /// <summary>Updates all texts on the screen when the language has changed.</summary>
    private void Speak()
    {
        ShowStory();
        // A missing quest track gives an empty list. Each card with a quest gets its own id again,
        // to have its texts written anew in the new language; cards without a quest are skipped.
        foreach (var card in Parts.QuestTrack?.SceneObject.AllBelow<QuestTrackCountView>() ?? [])
            if (card.GetQuestId() is { } quest)
                card.SetQuestId(quest);
        Parts.InteractMenu.Rebuild();
    }

    /// <summary>
    /// Invariant culture keeps the number's form independent of the device's settings.
    /// </summary>
    private void ShowGems() => Parts.Gems.Text = currencies.GetCurrencyAmount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);

    private void CheckTombs() => Parts.TombAdvice.SetActive(boxManager.IsTombWaiting());

    /// <summary>
    /// Called from Open and from the periodic check. Rewards are not looked up while the journal is
    /// open, because the first condition already decides.
    /// </summary>
    private void CheckQuests() => Parts.QuestGlow.SetActive(!controller.IsQuestViewOpened() && questManager.HaveUnclaimedRewards());
}

using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>
/// The journal as an open book. The left page lists the quests. The right one shows the next task, or the page of a quest.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ICurrenciesManager))]
public sealed class QuestView : BaseView, IQuestView, IBackButtonListener
{
    private const int TimeToLayOut = 3;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestUIController uiController = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly QuestedThings things = new();
    private readonly List<QuestSlot> questSlots = [];
    private List<Quest> quests = [];
    private string currentOpenQuestId = "";

    /// <summary>Frames until the row of the open quest is scrolled into view, as the list has to be laid out first.</summary>
    private int toReveal;

    /// <summary>Whether quests have begun, progressed or been completed since the journal was last updated.</summary>
    private bool isStale;

    public JournalParts Parts { get; set; } = null!;

    public override IUIController GetCurrentController() => uiController;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(things);
        context.InjectDependenciesTo(Parts.Page);
        context.InjectDependenciesTo(Parts.NextTask);
        Parts.TrackQuestButton.Clicked = TrackButtonClick;
        Parts.GetRewardButton.Clicked = GetRewardButtonClick;
        questManager.Changed += () => isStale = true;
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowGems(), EventContextType.Scene);
    }

    public override void Open()
    {
        base.Open();
        ShowGemsAndQuests();
    }

    public void BackButtonClicked(bool isSceneContext) => OnTouchScreen();

    public void SetQuests(ICollection<Quest> quests) => (this.quests, isStale) = ([.. quests], false);

    public void OnSlotClicked(int questIndex) => OpenQuest(quests[questIndex]);

    public void OpenQuest(Quest quest)
    {
        if (quest.GetInfo() is not { } info)
            return;
        CloseAllPanels();
        Parts.Page.SceneObject.SetActive(true);
        Parts.Page.Show(quest, info);
        currentOpenQuestId = info.Name;
        var completed = uiController.QuestCompleted(info.Name);
        Parts.TrackQuestButton.SceneObject.SetActive(!completed && !uiController.QuestIsTracked(info.Name));
        Parts.GetRewardButton.SceneObject.SetActive(completed && !uiController.IsRewardClaimed(info.Name));
        ShowMapButton(info);
        MarkRows();
    }

    /// <summary>Updates the list, and shows the next task beside it.</summary>
    public void OpenQuestListPanel()
    {
        ShowRows();
        OpenStartPanel();
    }

    public void OpenStartPanel()
    {
        CloseAllPanels();
        Parts.StartPanel.SetActive(true);
        var followed = uiController.GetTrackedQuest();
        var next = followed?.GetInfo()?.Tasks.Select(task => followed.progress.GetValueOrDefault(task.Name))
            .FirstOrDefault(task => task.name is not null && !task.IsComplete) ?? default;
        Parts.NextTask.SetTaskProgress(next);
        Parts.NothingLeft.SetActive(quests.Count == 0);
        MarkRows();
    }

    public IReadOnlyList<QuestSlot> GetSlots() => questSlots;

    public bool IsQuestInfoPanelActive() => Parts.Page.SceneObject.ActiveSelf;

    public void TrackButtonClick()
    {
        if (currentOpenQuestId.Length == 0)
            return;
        uiController.ToggleTrackQuest(currentOpenQuestId);
        Parts.TrackQuestButton.SceneObject.SetActive(false);
        if (questManager.GetQuest(currentOpenQuestId)?.GetInfo() is { } info)
            ShowMapButton(info);
        MarkRows();
    }

    /// <summary>Claims the reward of the open quest, then opens the quest that is tracked next.</summary>
    public void GetRewardButtonClick()
    {
        if (currentOpenQuestId.Length == 0)
            return;
        Parts.GetRewardButton.SceneObject.SetActive(false);
        uiController.GiveQuestReward(currentOpenQuestId);
        SetQuests(questManager.GetQuests());
        ShowGemsAndQuests();
    }

    public void OpenMapView()
    {
        OnTouchScreen();
        mapManager.OpenMapView();
    }

    public void OnTouchScreen()
    {
        CloseAllPanels();
        Close();
    }

    protected override void OnUpdate()
    {
        if (isStale)
            Refresh();
        if (toReveal > 0 && --toReveal == 0 && questSlots.Find(slot => slot.QuestId == currentOpenQuestId) is { } row)
            GridKeys.Reveal(row);
        if (HasKeys)
            HandleKeys();
    }

    /// <summary>Opens the page of the tracked quest. During the lessons, no quest is tracked: the first one in the list opens.</summary>
    private void ShowGemsAndQuests()
    {
        ShowGems();
        OpenQuestListPanel();
        if ((uiController.GetTrackedQuest() ?? quests.FirstOrDefault()) is { } shown)
            OpenQuest(shown);
        toReveal = TimeToLayOut;
    }

    private void ShowGems() =>
        Parts.CurrencyCountText.Text = uiController.GetCurrencyCount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);

    /// <summary>Updates the list and the open page. Friends may do the tasks of a quest while the journal is open.</summary>
    private void Refresh()
    {
        var open = questManager.GetQuest(currentOpenQuestId);
        SetQuests(questManager.GetQuests());
        // Keep the rows if the same quests are listed, as the player may be about to click one.
        if (questSlots.Select(slot => slot.QuestId).SequenceEqual(quests.Select(quest => quest.questInfoId)))
            OpenStartPanel();
        else
            OpenQuestListPanel();
        if (open is not null)
            OpenQuest(open);
    }

    private void HandleKeys()
    {
        var open = questSlots.FindIndex(slot => slot.QuestId == currentOpenQuestId);
        if (GridKeys.Next(Parts.SlotsHolder, questSlots, open) is var next and >= 0)
        {
            questSlots[next].OnSlotClicked();
            GridKeys.Reveal(questSlots[next]);
        }
        else if (GridKeys.IsPressed(Parts.SlotsHolder, Key.Enter))
            (Parts.GetRewardButton.IsActive ? Parts.GetRewardButton : Parts.TrackQuestButton).Click();
        else if (GridKeys.IsPressed(Parts.SlotsHolder, Key.J))
            OnTouchScreen();
    }

    /// <summary>Shows the map button for quests about neighbours, whom the map marks while the quest is tracked.</summary>
    private void ShowMapButton(QuestInfo info) => Parts.MapButton.SetActive(uiController.QuestIsTracked(info.Name)
        && !uiController.QuestCompleted(info.Name) && info.Tasks.Any(task => databaseManager.IsInfoType(task.Name, typeof(NPCInfo))));

    private void CloseAllPanels()
    {
        currentOpenQuestId = "";
        Parts.StartPanel.SetActive(false);
        Parts.Page.SceneObject.SetActive(false);
    }

    private void ShowRows()
    {
        foreach (var slot in questSlots)
            slot.SceneObject.Destroy();
        questSlots.Clear();
        foreach (var (i, quest) in quests.Index())
            if (quest.GetInfo() is { } info)
            {
                var slot = Parts.Slot.Instantiate(Parts.SlotsHolder).Get<QuestSlot>()!;
                slot.SetUp(i, this, localizationManager.Translate(info.Title));
                (slot.QuestId, slot.Icon.Sprite) = (info.Name, things.IconOf(info));
                questSlots.Add(slot);
            }
    }

    private void MarkRows()
    {
        foreach (var slot in questSlots)
        {
            var (followed, completed) = (uiController.QuestIsTracked(slot.QuestId), uiController.QuestCompleted(slot.QuestId));
            slot.SetSelected(followed && !completed);
            slot.SetCompleted(completed);
            slot.State.Text = completed ? localizationManager.Translate("QUEST WAITS")
                : followed ? localizationManager.Translate("QUEST FOLLOWED")
                : CountOf(slot.QuestId);
            slot.State.Color = completed ? Theme.Red : Theme.QuietInk;
            slot.Choice.Enabled = slot.Button.IsChosen = slot.QuestId == currentOpenQuestId;
        }
    }

    private string CountOf(string questId)
    {
        var tasks = questManager.GetQuest(questId)?.progress.Values;
        return localizationManager.Fill("QUEST COUNT", tasks?.Count(task => task.IsComplete), tasks?.Count);
    }
}

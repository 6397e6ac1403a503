using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Lets the player track one quest at a time. Other services may call this one before it has started.</summary>
[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(IInventoryManager), typeof(IQuestManager), typeof(ITutorialManager),
    typeof(IMapManager), typeof(IBoxManager), typeof(INPCManager))]
public sealed class QuestTrackManager : Component, IQuestTrackManager, IPostResolved
{
    /// <summary>Seconds between two checks of what the villagers need.</summary>
    private const float VillagePeriod = 1;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    private readonly TrackedElements elements = new();
    private readonly List<MapMark> mapMarks = [];
    private TaskHighlights highlights = null!;
    private NewSchemes newSchemes = null!;
    private string? questId;
    private bool updateAfterRegister;
    private bool isPostResolved;
    private SlowUpdateProc villageProc = null!;
    private string? missingWorkshop;

    /// <summary>Whether there is no quest left to track.</summary>
    private bool finished;

    public void PostResolved()
    {
        highlights = context.InjectDependenciesTo(new TaskHighlights(elements));
        villageProc = new(LookAtVillage, VillagePeriod);
        newSchemes = context.InjectDependenciesTo(new NewSchemes(elements));
        buildingManager.AddListener<OnBuildSchemeEvent>(told => newSchemes.Add(told.SchemeName), EventContextType.Scene);
        buildingManager.AddListener<OnBuildEvent>(_ => UpdateUI(), EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(_ => UpdateUI(), EventContextType.Scene);
        // The neighbour whom a quest is looking for may have arrived, and need work.
        npcManager.AddListener<NPCEvent>(_ => UpdateTrackCountView(), EventContextType.Scene);
        craftManager.AddListener<OnCraftSchemeLearnEvent>(told => newSchemes.Add(told.SchemeName), EventContextType.Scene);
        finished = questManager.GetQuestIds(active: true, includeNotClaimed: true).Count == 0;
        isPostResolved = true;
        if (!tutorialManager.IsTutorialActive())
            ToggleTrack(null);
    }

    public void RegisterElement(TrackedElement trackedElement, bool update)
    {
        elements.Add(trackedElement);
        if (updateAfterRegister || update)
            UpdateUI();
    }

    public void UnregisterElement(TrackedElement trackedElement) => elements.Remove(trackedElement);

    public void ToggleTrack(string? id)
    {
        if (!isPostResolved || (questId == id && !string.IsNullOrEmpty(id)))
            return;
        RemoveMarks();
        highlights.Show(null);
        questId = id;
        if (id is null)
            Choose();
        else if (IsOver(id))
            questId = null;
        else
            Follow(id);
    }

    public void ShiftTrack(int shift)
    {
        var quests = questManager.GetQuests();
        if (questId is not null && quests.Count > 0)
            ToggleTrack(quests[Wrap(quests.FindIndex(quest => quest.questInfoId == questId) + shift, quests.Count)].questInfoId);
    }

    public void UpdateTrackCountView()
    {
        if (questId is null || commonGameUIController.GetQuestTrackView() is not { } strip)
            return;
        var quests = questManager.GetQuests();
        var cards = strip.GetItems().OfType<QuestTrackCountView>().ToArray();
        var followed = quests.FindIndex(quest => quest.questInfoId == questId);
        for (var i = 0; i < cards.Length && quests.Count > 0; i++)
            cards[i].SetQuestId(quests[Wrap(i + followed - cards.Length / 2, quests.Count)].questInfoId);
    }

    public Quest? GetTracked() => questManager.GetQuest(questId);

    public void ProgressChanged(IReadOnlySet<string>? questIds)
    {
        // A guest may arrive before the first quests of the room.
        finished &= questIds is not null;
        if (questId is null || questIds?.Contains(questId) == false)
            return;
        if (IsOver(questId))
        {
            ToggleTrack(null);
            return;
        }
        UpdateTrackCountView();
        // The next task may be another one now.
        UpdateUI();
    }

    public void UpdateUI()
    {
        updateAfterRegister = !isPostResolved
            || !elements.Knows(TrackUIElement.BuildButtonTrack)
            || !elements.Knows(TrackUIElement.HandCraftButtonTrack);
        if (updateAfterRegister)
            return;
        if (GetTracked() is { completed: true })
            RemoveMarks();
        highlights.Show(GetTracked());
        newSchemes.Show();
        var waits = questManager.HaveUnclaimedRewards();
        elements.SetNew(TrackUIElement.QuestsButtonTrack, waits);
        elements.SetNew(TrackUIElement.QuestsTasksButtonTrack, waits);
    }

    public void NewSchemeExpired(string schemeName) => newSchemes.Remove(schemeName);

    protected override void OnUpdate()
    {
        var isTutorial = tutorialManager.IsTutorialActive();
        if (questId is null && !finished && !isTutorial)
            ToggleTrack(null);
        commonGameUIController.ShowQuestTrack(!finished && !isTutorial);
        villageProc.ProceedOnFixedUpdate(Engine.Clock.Delta);
    }

    private static int Wrap(int index, int count) => (index % count + count) % count;

    /// <summary>
    /// Updates the highlights when a neighbour starts or stops lacking a workshop, for example because he has just arrived.
    /// </summary>
    private void LookAtVillage()
    {
        var missing = highlights.FindMissingWorkshop(GetTracked());
        if (missing == missingWorkshop)
            return;
        missingWorkshop = missing;
        UpdateUI();
    }

    /// <summary>
    /// Whether the quest has nothing left for the player. If he has had the reward in another world, that is so as soon as it is completed.
    /// </summary>
    private bool IsOver(string id) => !questManager.IsActive(id) && questManager.IsRewardClaimed(id);

    /// <summary>Tracks the most important quest: first those with an unclaimed reward, then the others by priority.</summary>
    private void Choose()
    {
        var next = questManager.GetQuestIds(active: true, includeNotClaimed: true).MinBy(Rank);
        finished = next is null;
        UpdateUI();
        if (next is not null)
            ToggleTrack(next);
    }

    /// <summary>
    /// Order in which quests are tracked, lowest first. Quests that this player has completed in another room come last, as they bring him
    /// nothing more.
    /// </summary>
    private (bool IsRepeated, int Priority) Rank(string id) =>
        questManager.IsActive(id) ? (questManager.IsCompleted(id), questManager.GetQuest(id)!.GetInfo()!.Priority) : default;

    private void Follow(string id)
    {
        UpdateTrackCountView();
        foreach (var task in GetTracked()?.GetInfo()?.Tasks ?? [])
            if (highlights.IsNeighbour(task))
                Mark(task);
        UpdateUI();
    }

    private void Mark(TaskUnit task)
    {
        if (task.Value == 1)
            Search(task.Name);
        var mark = new MapMark(MarkType.NPC, task);
        mapMarks.Add(mark);
        mapManager.AddMark(mark);
    }

    private void RemoveMarks()
    {
        mapMarks.ForEach(mapManager.RemoveMark);
        mapMarks.Clear();
    }

    /// <summary>
    /// Starts to search for a neighbour, unless the search is running or he is there already. Each call would restart the search.
    /// </summary>
    private void Search(string neighbour)
    {
        if (npcManager.GetNeededNPCType() != neighbour && npcManager.GetNPCsCountByName(neighbour) == 0)
            npcManager.SetNeededNPCType(neighbour, sendToRemote: true);
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest.Task;
using Drelan.Kesh.Mission.Quest.Task.task;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Trash;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>
/// Starts quests when their conditions are met, counts their tasks, and rewards players: with recipes and plans at once, with items and
/// gems when they claim them. Only the host runs the quests of the room. Each player is rewarded once, whatever room he is in.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(ICraftManager), typeof(IMobManager), typeof(IDatabaseManager),
    typeof(INPCSkillManager), typeof(INPCManager), typeof(IInventoryManager), typeof(ITrashManager), typeof(IBuildingManager),
    typeof(INotRefreshableSourcesManager), typeof(IRefreshableSourcesManager), typeof(IPlayerManager), typeof(IWorldIdManager),
    typeof(IWorkbenchCraftManager), typeof(IPlayersIdManager), typeof(IRoomPropertiesManager), typeof(IBoxManager))]
public sealed class QuestManager : Component, IQuestManager, IPostResolved
{
    public const string MyQuestProgressPrefKey = "my-quest-progress";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly IRewardScreenUIController rewardScreenUIController = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly OrderedDictionary<string, QuestInfo> questInfos = new(StringComparer.Ordinal);
    private readonly RewardedQuests rewarded = new();
    private readonly RoomQuests room;
    private Dictionary<string, Quest> myActiveQuests = [];
    private TaskUnitChecker checker = null!;
    private TaskCounter counter = null!;
    private WalkedDistance? walked;

    public QuestManager() => room = new(QuestsCompleted, TellChanged);

    public Action? Completed { get; set; }

    public Action? Changed { get; set; }

    public void PostResolved()
    {
        checker = context.InjectDependenciesTo(new TaskUnitChecker(CheckQuestsToComplete));
        counter = new(checker.GetTaskCheckers());
        foreach (var info in databaseManager.GetAllInfoByType<QuestInfo>().OrderBy(info => info.Name, QuestNameComparer.Instance))
            questInfos.Add(info.Name, info);
        rewarded.Load(preferenceManager);
        TeachAgain();
        myActiveQuests = LoadOwn();
        context.InjectDependenciesTo(room).Begin();
        if (Engine.Rooms.IsMaster)
            room.DoneByHost = [.. questInfos.Keys.Where(IsCompleted)];
        else
            CatchUp(room.DoneByHost);
        walked = new(playerManager);
        walked.Measure();
        StartAvailableQuests();
    }

    public void StartQuest(string questName)
    {
        if (!questInfos.TryGetValue(questName, out var info))
        {
            Engine.Log.Info($"Quest [{questName}] missed.");
            return;
        }
        if (info.IsCooperative && !Engine.Rooms.IsMaster)
            return;
        var quest = context.InjectDependenciesTo(new Quest(info.Name));
        var isDone = IsDoneAlready(quest);
        if (info.IsCooperative)
        {
            quest.completed = isDone;
            room.Start(quest);
        }
        else if (isDone)
            QuestsComplete(quest);
        else
            myActiveQuests.TryAdd(info.Name, quest);
    }

    public void CompleteQuest(string id)
    {
        if (myActiveQuests.TryGetValue(id, out var own))
            Finish(own);
        if (Engine.Rooms.IsMaster && room.All.TryGetValue(id, out var shared))
            Finish(shared);

        void Finish(Quest quest)
        {
            quest.SetProgressCompleted();
            QuestsComplete(quest);
        }
    }

    public void ClaimReward(string? questName)
    {
        var tracked = questTrackManager.GetTracked();
        var quest = questName is null ? tracked : GetQuest(questName);
        if (quest?.GetInfo() is not { } info || !rewarded.IsRewarded(info.Name))
            return;
        QuestReward(info, claim: true);
        SavePrefs();
        if (tracked?.questInfoId == info.Name)
            questTrackManager.ToggleTrack(null);
        else
            questTrackManager.UpdateTrackCountView();
    }

    public bool IsRewardClaimed(string id) => rewarded.IsClaimed(id);

    public new bool IsActive(string id) => !WaitsForClaim(id) && FindRecord(id) is { completed: false };

    public List<string> GetQuestIds(bool active, bool includeNotClaimed) =>
    [
        .. room.All.Keys.Concat(myActiveQuests.Keys).Concat(questInfos.Keys.Where(WaitsForClaim)).Distinct()
            .Where(id => questInfos.ContainsKey(id) && ((active && IsActive(id)) || (includeNotClaimed && WaitsForClaim(id)))),
    ];

    public bool IsCompleted(string id) => rewarded.IsRewarded(id);

    public bool IsDoneByFriends(string id)
    {
        var isDoneHere = room.All.GetValueOrDefault(id) is { completed: true };
        return WaitsForClaim(id) && questInfos[id].IsCooperative && isDoneHere != Engine.Rooms.IsMaster;
    }

    /// <summary>
    /// Returns a quest, or null. If its reward is unclaimed, the quest is returned as completed, even if this room still runs it or has
    /// never started it.
    /// </summary>
    public Quest? GetQuest(string? name)
    {
        if (name is null)
            return null;
        var record = FindRecord(name);
        return WaitsForClaim(name) && record is not { completed: true } ? rewarded.RecordOf(name, context) : record;
    }

    public List<Quest> GetQuests() =>
        [.. questInfos.Keys.Where(id => IsActive(id) || WaitsForClaim(id)).Select(GetQuest).OfType<Quest>()];

    public bool HaveUnclaimedRewards() => questInfos.Keys.Any(WaitsForClaim);

    protected override void OnPhysicsStep()
    {
        if (walked?.Measure() is > 0 and var distance && myActiveQuests.Count > 0)
            CheckQuestsToComplete(QuestType.Daily, typeof(BaseEvent), new PlayerDistanceEvenParameters(distance));
    }

    protected override void OnDestroyed() => room.Leave();

    /// <summary>
    /// Teaches everything that the player has learned from quests. Only a damaged save lacks any of it, and no quest would teach it a second
    /// time.
    /// </summary>
    private void TeachAgain()
    {
        foreach (var info in questInfos.Values.Where(info => rewarded.IsRewarded(info.Name)))
            foreach (var reward in info.Rewards)
                foreach (var applier in checker.GetRewardAppliers())
                    if (applier.IsNeedAction(reward, null) && applier.IsScheme())
                        applier.Reward(reward, claim: false);
    }

    private Dictionary<string, Quest> LoadOwn()
    {
        var own = new Dictionary<string, Quest>();
        foreach (var (id, quest) in preferenceManager.LoadValue<Dictionary<string, Quest>>(MyQuestProgressPrefKey, []))
            if (questInfos.ContainsKey(id) && quest?.questInfoId == id)
                own.Add(id, context.InjectDependenciesTo(quest));
            else
                Engine.Log.Info($"Quest [{id}] is unknown in this version and is ignored.");
        return own;
    }

    /// <summary>Starts all quests whose conditions are met, except for those that run already.</summary>
    private void StartAvailableQuests()
    {
        // The reward of a quest may complete the next one at once, so check each quest only when it is reached.
        foreach (var info in questInfos.Values)
            if (!rewarded.IsRewarded(info.Name)
                && FindRecord(info.Name) is null
                && info.QuestsForOpen.All(needed => rewarded.IsRewarded(needed.Name)))
                StartQuest(info.Name);
    }

    /// <summary>
    /// Whether the existing buildings, workbenches and chests, and the items that players carry, complete the quest at once.
    /// </summary>
    private bool IsDoneAlready(Quest quest)
    {
        return counter.IsProgressComplete(quest, typeof(OnBuildEvent), default(OnInventoryItemEventParameters), out _)
            || boxManager.GetBuiltBoxes().Any(box =>
                IsDoneAfter(typeof(OnBoxEvent), new OnBoxEventParameters(box.id, box, BoxAction.Changed)))
            || workbenchCraftManager.GetWorkbenchInstances().Exists(bench =>
                IsDoneAfter(typeof(OnWorkbenchEvent), new OnWorkbenchEventParameters(bench.guid, 0, WorkbenchAction.Created)));

        bool IsDoneAfter(Type eventType, object told) =>
            checker.Concerns(quest.GetInfo()!, told) && counter.IsProgressComplete(quest, eventType, told, out _);
    }

    private Quest? FindRecord(string id) =>
        room.All.TryGetValue(id, out var shared) && shared.GetInfo() is not null ? shared : myActiveQuests.GetValueOrDefault(id);

    private bool WaitsForClaim(string id) => rewarded.WaitsForClaim(id) && questInfos.ContainsKey(id);

    private void CheckQuestsToComplete(QuestType questType, Type? eventType, object? eventData)
    {
        if (Engine.Rooms.IsMaster && Recheck(room.All, questType, eventType, eventData) is { } shared)
            room.Send(shared);
        if (Recheck(myActiveQuests, questType, eventType, eventData) is { } own)
        {
            SavePrefs();
            TellChanged(own);
        }
    }

    /// <summary>
    /// Counts the tasks of all quests that an event concerns. Returns the ids of the quests with progress; null if there are none.
    /// </summary>
    private HashSet<string>? Recheck(IReadOnlyDictionary<string, Quest> quests, QuestType questType, Type? eventType, object? eventData)
    {
        HashSet<string>? changed = null;
        List<Quest>? complete = null;
        foreach (var (id, quest) in quests)
        {
            if (quest.completed || quest.GetInfo() is not { } info || info.GetQuestType() != questType
                || !checker.Concerns(info, eventData))
                continue;
            if (counter.IsProgressComplete(quest, eventType, eventData, out var isChanged))
                (complete ??= []).Add(quest);
            if (isChanged)
                (changed ??= []).Add(id);
        }
        // Must come after the loop, as completing a quest may start others.
        complete?.ForEach(QuestsComplete);
        return changed;
    }

    private void QuestsComplete(Quest quest)
    {
        var info = quest.GetInfo()!;
        if (quest.completed)
        {
            Engine.Log.Info($"Quest [{info.Name}] already completed.");
            return;
        }
        Engine.Log.Info($"Quest [{info.Name}] completed now.");
        if (!info.IsCooperative)
        {
            quest.completed = true;
            QuestsCompleted(info);
        }
        else if (Engine.Rooms.IsMaster)
            room.Complete(quest);
    }

    /// <summary>
    /// Handles a quest that this player has completed: gives him its recipes and plans, and starts the quests that depend on it.
    /// </summary>
    private void QuestsCompleted(QuestInfo info)
    {
        QuestReward(info, claim: false);
        StartAvailableQuests();
        // The card must offer the reward now, even if no other quest has started.
        TellChanged(null);
        SavePrefs();
    }

    /// <summary>
    /// Completes all quests for a guest that his host has completed. The host may have done them in a friend's world: then this room has no
    /// completed record of them, and nothing else here would teach the guest their recipes and plans.
    /// </summary>
    private void CatchUp(string[] doneByHost)
    {
        foreach (var info in questInfos.Values)
            if (info.IsCooperative && doneByHost.Contains(info.Name) && !rewarded.IsRewarded(info.Name))
                QuestsCompleted(info);
    }

    /// <param name="quests">Ids of the quests with progress. Null if quests have begun or have been completed.</param>
    private void TellChanged(HashSet<string>? quests)
    {
        questTrackManager.ProgressChanged(quests);
        Changed?.Invoke();
    }

    private void QuestReward(QuestInfo info, bool claim)
    {
        myActiveQuests.Remove(info.Name);
        if (rewarded.Pay(info.Name, claim))
        {
            ApplyReward(info, claim);
            if (!claim)
                Completed?.Invoke();
        }
        questTrackManager.UpdateUI();
    }

    private void ApplyReward(QuestInfo info, bool claim)
    {
        Engine.Log.Info($"Quest [{info.Name}]{(claim ? " claim" : "")} Reward.");
        var given = info.Rewards.SelectMany(reward => checker.GetRewardAppliers().Where(applier => applier.IsNeedAction(reward, null))
            .Select(applier => (Reward: reward, Applier: applier))).ToArray();
        // Show the screen first, as it also lists items that the inventory has no room for.
        if (claim)
            rewardScreenUIController.ShowQuestRewards([.. given.Select(one => one.Reward)]);
        foreach (var (reward, applier) in given)
            applier.Reward(reward, claim);
    }

    private void SavePrefs()
    {
        rewarded.Save(preferenceManager);
        preferenceManager.SaveValue(MyQuestProgressPrefKey, myActiveQuests);
        preferenceManager.SaveSoon();
    }
}

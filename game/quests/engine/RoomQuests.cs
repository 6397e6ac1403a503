using System.Collections.ObjectModel;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The quests that all players of the room do together. Only the host starts them and counts their tasks.</summary>
/// <param name="completed">Called for each quest that the room has completed.</param>
/// <param name="changed">Called with the ids of quests with progress. Null if a quest has begun.</param>
internal sealed class RoomQuests(Action<QuestInfo> completed, Action<HashSet<string>?> changed)
    : ISubBean, IRoomPropertiesSynchronizer<Quest>
{
    private const string AnalyticsQuestSentPrefsKey = "analytics-quests-sended";
    private const string HelpQuestPreferenceKey = "help-quests", HelpQuestCloudKey = HelpQuestPreferenceKey;

    /// <summary>
    /// Key of the room's table for <see cref="DoneByHost"/>. It begins like the keys of the quests, so only the host can write it.
    /// </summary>
    private const string DoneByHostKey = $"{RoomPropPrefix.Quest}-done-by-host";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private HashSet<string> analyticsSent = [];
    private RoomPropertiesMultySync<Quest>? sync;

    /// <summary>All running and completed quests of the room, by their ids.</summary>
    public IReadOnlyDictionary<string, Quest> All => sync?.GetCache() ?? ReadOnlyDictionary<string, Quest>.Empty;

    /// <summary>Ids of all quests that the host has completed, here or in another room. Only the host sets them.</summary>
    public string[] DoneByHost
    {
        get => roomPropertiesManager.GetProperty<string[]>(DoneByHostKey) ?? [];
        set => roomPropertiesManager.SetProperty(DoneByHostKey, value, safe: false);
    }

    /// <summary>Restores the quests, and reports those that are completed.</summary>
    public void Begin()
    {
        analyticsSent = preferenceManager.LoadValue<HashSet<string>>(AnalyticsQuestSentPrefsKey, []);
        RoomPropertiesMultySync<Quest>.Start(
            out sync, context, this, RoomPropPrefix.Quest, engine.Rooms.IsMaster ? HelpQuestPreferenceKey : null, HelpQuestCloudKey);
    }

    public void Leave() => sync?.Stop();

    /// <summary>Starts a quest, which may be completed already.</summary>
    public void Start(Quest quest)
    {
        var info = quest.GetInfo()!;
        if (info.GetQuestType() == QuestType.Help && analyticsSent.Add(info.Name))
        {
            analyticsManager.SendEvent(AnalyticsEventType.HelpQuest, info.AnalyticsStart);
            preferenceManager.SaveValue(AnalyticsQuestSentPrefsKey, analyticsSent);
        }
        if (quest.completed)
            CountCompleted(info);
        sync!.Add(quest, safe: false);
    }

    public void Complete(Quest quest)
    {
        // Change a copy, or the room would see no difference.
        var done = context.InjectDependenciesTo(quest.Copy());
        done.completed = true;
        CountCompleted(done.GetInfo()!);
        sync!.Update(done, safe: false);
    }

    /// <summary>Sends the progress of these quests to all players.</summary>
    public void Send(IEnumerable<string> ids) => sync!.UpdateAll(ids.Select(id => All[id]), safe: false);

    public void PostConstruct(Quest t)
    {
        if (t.GetInfo() is not { } info)
            engine.Log.Info($"Quest [{t.questInfoId}] is unknown in this version and is ignored.");
        else if (t.completed)
            completed(info);
        else
            changed(null);
    }

    public void UpdateExists(Quest oldT, Quest newT)
    {
        if (newT.GetInfo() is not { } info)
            return;
        changed([newT.questInfoId]);
        if (!oldT.completed && newT.completed)
            completed(info);
    }

    public void PreDestroy(Quest t) { }

    /// <summary>Refuses all requests, as only the host counts the tasks of the room.</summary>
    public bool CheckConcurrentRequest(Quest[]? ts) => false;

    public void ExecuteConcurrentRequest(Quest[] ts) => sync!.DefaultExecuteRequest(ts);

    private void CountCompleted(QuestInfo info)
    {
        if (info.GetQuestType() == QuestType.Help)
            analyticsManager.SendEvent(AnalyticsEventType.HelpQuest, info.AnalyticsComplete);
    }
}

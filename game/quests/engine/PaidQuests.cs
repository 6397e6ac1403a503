using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Which quests this player was paid for, in whatever room: when they were done, and when he claimed the rest.</summary>
internal sealed class PaidQuests
{
    private const string RewardedQuestPrefKey = "rewarded-quest-done";
    private const string ClaimRewardedQuestPrefKey = "-claim-rewarded-quest-done";

    private readonly Dictionary<string, Quest> records = [];
    private HashSet<string> rewardedIds = [];
    private HashSet<string> claimRewardedIds = [];

    public void Load(IPreferenceManager preferences)
    {
        rewardedIds = preferences.LoadValue<HashSet<string>>(RewardedQuestPrefKey, []);
        claimRewardedIds = preferences.LoadValue<HashSet<string>>(ClaimRewardedQuestPrefKey, []);
    }

    public void Save(IPreferenceManager preferences)
    {
        preferences.SaveValue(RewardedQuestPrefKey, rewardedIds);
        preferences.SaveValue(ClaimRewardedQuestPrefKey, claimRewardedIds);
    }

    public bool IsRewarded(string id) => rewardedIds.Contains(id);

    public bool IsClaimed(string id) => claimRewardedIds.Contains(id);

    public bool WaitsForClaim(string id) => IsRewarded(id) && !IsClaimed(id);

    /// <summary>False when he was paid before.</summary>
    public bool Pay(string id, bool claim) => (claim ? claimRewardedIds : rewardedIds).Add(id);

    /// <summary>A quest that he has done, as if the room had it.</summary>
    public Quest RecordOf(string id, SceneContext context)
    {
        if (!records.TryGetValue(id, out var quest))
        {
            records.Add(id, quest = context.InjectDependenciesTo(new Quest(id) { completed = true }));
            quest.SetProgressCompleted();
        }
        return quest;
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>
/// The quests that this player was rewarded for, in any room. Each has two rewards: one at its completion, and one that the player claims.
/// </summary>
internal sealed class RewardedQuests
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

    /// <summary>Marks a reward as given. Returns false if it was given before.</summary>
    public bool Pay(string id, bool claim) => (claim ? claimRewardedIds : rewardedIds).Add(id);

    /// <summary>Returns a completed record for a quest that the player has done in another room.</summary>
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

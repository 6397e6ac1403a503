using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Nobody asks for anything yet.</summary>
[Singleton]
public sealed class QuestManager : Component, IQuestManager, IAbsent
{
    public void StartQuest(string questName) { }

    public void CompleteQuest(string id) { }

    public void ClaimReward(string? questName) { }

    public bool IsRewardClaimed(string id) => false;

    public new bool IsActive(string id) => false;

    public List<string> GetQuestIds(bool active, bool includeNotClaimed) => [];

    public bool IsCompleted(string id) => false;

    public Quest? GetQuest(string? name) => null;

    public List<Quest> GetQuests() => [];

    public bool HaveUnclaimedRewards() => false;
}

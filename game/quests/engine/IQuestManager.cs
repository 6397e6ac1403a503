using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The quests of the local player and of the room.</summary>
public interface IQuestManager : IBean
{
    /// <summary>Starts a quest by its tag. Quests of the room start only on the host.</summary>
    void StartQuest(string questName);

    /// <summary>Completes a quest, even if its tasks are not done.</summary>
    void CompleteQuest(string id);

    /// <summary>Gives the player the reward of a quest; null for the tracked quest.</summary>
    void ClaimReward(string? questName);

    bool IsRewardClaimed(string id);

    /// <summary>Whether the quest is running.</summary>
    bool IsActive(string id);

    /// <param name="active">Whether to include running quests.</param>
    /// <param name="includeNotClaimed">Whether to include completed quests with an unclaimed reward.</param>
    List<string> GetQuestIds(bool active, bool includeNotClaimed);

    /// <summary>Whether the local player has completed the quest, in this room or another one.</summary>
    bool IsCompleted(string id);

    /// <summary>Called when the local player completes a quest for the first time.</summary>
    Action? Completed { get; set; }

    /// <summary>Called when a quest of the room begins, and whenever a quest progresses or is completed.</summary>
    Action? Changed { get; set; }

    /// <summary>Whether the reward of a quest is unclaimed that was completed in a friend's world, not in the player's own.</summary>
    bool IsDoneByFriends(string id);

    Quest? GetQuest(string? name);

    /// <summary>The quests in the journal, in order: all that are running or have an unclaimed reward.</summary>
    List<Quest> GetQuests();

    /// <summary>Whether a completed quest has an unclaimed reward.</summary>
    bool HaveUnclaimedRewards();
}

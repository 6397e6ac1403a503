using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The quests of this player and of the room.</summary>
public interface IQuestManager : IBean
{
    /// <summary>Begins the quest of that tag; one of the room, on the host only.</summary>
    void StartQuest(string questName);

    /// <summary>Counts it as done, whatever is missing.</summary>
    void CompleteQuest(string id);

    /// <summary>Gives what the quest holds for this player; without a name, the quest that he follows.</summary>
    void ClaimReward(string? questName);

    bool IsRewardClaimed(string id);

    /// <summary>It runs and is not done.</summary>
    bool IsActive(string id);

    /// <param name="active">Those that run.</param>
    /// <param name="includeNotClaimed">Those that are done and still hold a reward.</param>
    List<string> GetQuestIds(bool active, bool includeNotClaimed);

    /// <summary>This player has done it, in this room or another one.</summary>
    bool IsCompleted(string id);

    Quest? GetQuest(string? name);

    /// <summary>What stands in the journal: all that run or still hold a reward, by their place in the line.</summary>
    List<Quest> GetQuests();

    /// <summary>A finished quest still holds its reward.</summary>
    bool HaveUnclaimedRewards();
}

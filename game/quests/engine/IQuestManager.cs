using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The quests of this player and of the room.</summary>
public interface IQuestManager : IBean
{
    /// <summary>A finished quest still holds its reward.</summary>
    bool HaveUnclaimedRewards();
}

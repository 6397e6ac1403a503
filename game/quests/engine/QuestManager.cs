using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Nobody asks for anything yet.</summary>
[Singleton]
public sealed class QuestManager : Component, IQuestManager, IAbsent
{
    public bool HaveUnclaimedRewards() => false;
}

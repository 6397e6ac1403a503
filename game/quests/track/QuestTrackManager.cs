using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>No quest is followed yet.</summary>
[Singleton]
public sealed class QuestTrackManager : Component, IQuestTrackManager, IAbsent
{
    public Quest? GetTracked() => null;
}

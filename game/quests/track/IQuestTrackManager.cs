using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Follows one quest and points at what it needs.</summary>
public interface IQuestTrackManager : IBean
{
    Quest? GetTracked();
}

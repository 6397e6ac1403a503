using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>No quest is followed yet.</summary>
[Singleton]
public sealed class QuestTrackManager : Component, IQuestTrackManager, IAbsent
{
    public void RegisterElement(TrackedElement trackedElement, bool update) { }

    public void UnregisterElement(TrackedElement trackedElement) { }

    public void ToggleTrack(string? id) { }

    public void ShiftTrack(int shift) { }

    public void UpdateTrackCountView() { }

    public Quest? GetTracked() => null;

    public void ProgressChanged(IReadOnlySet<string>? questIds) { }

    public void UpdateUI() { }

    public void NewSchemeExpired(string schemeName) { }
}

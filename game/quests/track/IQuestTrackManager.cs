using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Follows one quest and points at what it needs; badges what was learned and not yet seen.</summary>
public interface IQuestTrackManager : IBean
{
    /// <param name="update">Whether to light and badge everything anew.</param>
    void RegisterElement(TrackedElement trackedElement, bool update);

    void UnregisterElement(TrackedElement trackedElement);

    /// <summary>Follows that quest; without an id, the one that matters most.</summary>
    void ToggleTrack(string? id);

    /// <summary>Follows the quest so many places further in the journal, from the last on to the first.</summary>
    void ShiftTrack(int shift);

    /// <summary>Writes the cards anew.</summary>
    void UpdateTrackCountView();

    Quest? GetTracked();

    /// <param name="questIds">Quests whose tasks got on; none: there are new ones.</param>
    void ProgressChanged(IReadOnlySet<string>? questIds);

    /// <summary>Lights what the quest needs next, and badges what is new. Menus call it whenever they show something else.</summary>
    void UpdateUI();

    /// <summary>The player has seen this new recipe or plan.</summary>
    void NewSchemeExpired(string schemeName);
}

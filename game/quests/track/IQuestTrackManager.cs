using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>
/// Tracks a quest and highlights what leads to its next task. Also marks new recipes and plans with a badge until the player has seen them.
/// </summary>
public interface IQuestTrackManager : IBean
{
    /// <param name="update">Whether to update all highlights and badges.</param>
    void RegisterElement(TrackedElement trackedElement, bool update);

    void UnregisterElement(TrackedElement trackedElement);

    /// <summary>Tracks a quest; null for the most important one.</summary>
    void ToggleTrack(string? id);

    /// <summary>Tracks the quest that is this many places further in the journal. After the last quest, the first one follows.</summary>
    void ShiftTrack(int shift);

    /// <summary>Updates the quest cards on the HUD.</summary>
    void UpdateTrackCountView();

    Quest? GetTracked();

    /// <param name="questIds">Ids of the quests with progress; null if there may be new quests.</param>
    void ProgressChanged(IReadOnlySet<string>? questIds);

    /// <summary>Updates all highlights and badges. Menus call this whenever they show something else.</summary>
    void UpdateUI();

    /// <summary>Called when the player has seen a new recipe or plan.</summary>
    void NewSchemeExpired(string schemeName);
}

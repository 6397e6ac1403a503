using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The widgets of the journal.</summary>
public sealed class JournalParts
{
    /// <summary>Template of a row in the list.</summary>
    public Template Slot { get; set; } = null!;

    public SceneObject SlotsHolder { get; set; } = null!;

    public Label CurrencyCountText { get; set; } = null!;

    public SceneObject StartPanel { get; set; } = null!;

    /// <summary>Shows the next task of the tracked quest.</summary>
    public QuestTrackItemElement NextTask { get; set; } = null!;

    /// <summary>Shown when there are no quests left.</summary>
    public SceneObject NothingLeft { get; set; } = null!;

    public QuestPage Page { get; set; } = null!;

    public Button TrackQuestButton { get; set; } = null!;

    public Button GetRewardButton { get; set; } = null!;

    /// <summary>Opens the map. Shown if the map marks something for the quest.</summary>
    public SceneObject MapButton { get; set; } = null!;
}

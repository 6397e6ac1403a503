using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The elements that the journal works with.</summary>
public sealed class JournalParts
{
    /// <summary>Makes a row of the list.</summary>
    public Template Slot { get; set; } = null!;

    public SceneObject SlotsHolder { get; set; } = null!;

    public Label CurrencyCountText { get; set; } = null!;

    public SceneObject StartPanel { get; set; } = null!;

    /// <summary>What the quest that is followed wants next.</summary>
    public QuestTrackItemElement NextTask { get; set; } = null!;

    /// <summary>Seen when there is no quest any more.</summary>
    public SceneObject NothingLeft { get; set; } = null!;

    public QuestPage Page { get; set; } = null!;

    public Button TrackQuestButton { get; set; } = null!;

    public Button GetRewardButton { get; set; } = null!;

    /// <summary>Opens the map, where there is something to see of the quest.</summary>
    public SceneObject MapButton { get; set; } = null!;
}

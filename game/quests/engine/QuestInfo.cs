using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The definition of a quest. Its name contains its type, as in "Quest/Help/...".</summary>
public sealed record QuestInfo(string Name) : IInfo
{
    private static readonly QuestType[] types = Enum.GetValues<QuestType>();

    /// <summary>Name of the icon; if empty, the icon of the first task is used.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Picture above the text on the quest's page in the journal.</summary>
    public Sprite? Picture { get; init; }

    /// <summary>Text key of the title.</summary>
    public string Title { get; init; } = "";

    /// <summary>Text key of the description.</summary>
    public string Description { get; init; } = "";

    /// <summary>The available quest with the lowest value is tracked first.</summary>
    public int Priority { get; init; } = int.MaxValue;

    /// <summary>The quest starts when the player has completed all of these.</summary>
    public IReadOnlyList<QuestInfo> QuestsForOpen { get; init; } = [];

    public IReadOnlyList<TaskUnit> Tasks { get; init; } = [];

    public IReadOnlyList<RewardUnit> Rewards { get; init; } = [];

    public string AnalyticsStart { get; init; } = "";

    public string AnalyticsComplete { get; init; } = "";

    /// <summary>Whether all players of the room share the quest.</summary>
    public bool IsCooperative => GetQuestType() is QuestType.Help or QuestType.Story;

    public string GetName() => Name;

    public string GetTitle() => Title;

    public string GetIcon() => Icon;

    public string GetDescriptionKey() => Description;

    public QuestType GetQuestType()
    {
        foreach (var type in types)
            if (Name.Contains($"Quest/{type}", StringComparison.Ordinal))
                return type;
        throw new InvalidOperationException($"The name of quest '{Name}' has to contain Quest/Help, Quest/Daily or Quest/Story.");
    }
}

public sealed class QuestDatabase(IEnumerable<QuestInfo> entities) : Database<QuestInfo>(entities);

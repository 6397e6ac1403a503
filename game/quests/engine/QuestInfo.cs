using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>A quest as it was authored. Its kind stands in its name: "Quest/Help/...".</summary>
public sealed record QuestInfo(string Name) : IInfo
{
    private static readonly QuestType[] types = Enum.GetValues<QuestType>();

    /// <summary>Name of the icon; none takes that of the first task.</summary>
    public string Icon { get; init; } = "";

    /// <summary>What its page in the journal shows above the text.</summary>
    public Sprite? Picture { get; init; }

    /// <summary>Text key.</summary>
    public string Title { get; init; } = "";

    /// <summary>Text key.</summary>
    public string Description { get; init; } = "";

    /// <summary>Of all that can be followed, the lowest is chosen.</summary>
    public int Priority { get; init; } = int.MaxValue;

    /// <summary>It begins when the player has done all of these.</summary>
    public IReadOnlyList<QuestInfo> QuestsForOpen { get; init; } = [];

    public IReadOnlyList<TaskUnit> Tasks { get; init; } = [];

    public IReadOnlyList<RewardUnit> Rewards { get; init; } = [];

    public string AnalyticsStart { get; init; } = "";

    public string AnalyticsComplete { get; init; } = "";

    /// <summary>One quest for the whole room.</summary>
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
        throw new InvalidOperationException($"'{Name}' names no kind of quest: it has to contain Quest/Help, Quest/Daily or Quest/Story.");
    }
}

public sealed class QuestDatabase(IEnumerable<QuestInfo> entities) : Database<QuestInfo>(entities);

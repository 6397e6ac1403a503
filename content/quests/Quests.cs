using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Quests;

/// <summary>The steps of the <see cref="QuestLine"/> as the game runs them.</summary>
public static class Quests
{
    public static IReadOnlyList<QuestInfo> All { get; } = Build();

    private static IReadOnlyList<QuestInfo> Build()
    {
        var quests = new OrderedDictionary<int, QuestInfo>();
        foreach (var step in QuestLine.All)
        {
            var (icon, picture) = QuestPictures.Of(step.Number);
            quests.Add(step.Number, new(step.Tag)
            {
                Icon = icon,
                Picture = picture,
                Title = step.Tag,
                Description = $"{step.Tag}_INFO",
                Priority = quests.Count + 1,
                QuestsForOpen = [.. step.After.Select(number => quests[number])],
                Tasks = [.. step.Tasks.Select(task => new TaskUnit(task.Name, task.Count))],
                Rewards =
                [
                    new(SelectiveStringTagsContainer.Gems, step.Gems),
                    .. step.Gives.Select(thing => new RewardUnit(thing.Item, thing.Amount)),
                    .. step.Teaches.Select(scheme => new RewardUnit(scheme)),
                ],
                AnalyticsStart = $"{step.Number}_start",
                AnalyticsComplete = $"{step.Number}_complete",
            });
        }
        return quests.Values;
    }
}

using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The page of a quest in the journal, with its picture, story, tasks and rewards.</summary>
public sealed class QuestPage : Component, IPostInject
{
    private const int LargeInRow = 6;
    private const int SmallInRow = 9;
    private const float SmallScale = 0.72f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    private readonly QuestedThings things = new();
    private readonly List<RewardUIElement> rewards = [];
    private IReadOnlyList<QuestTrackItemElement> tasks = [];

    /// <summary>Shows the picture of the quest, or its icon if it has none.</summary>
    public Image QuestImage { get; set; } = null!;

    public Label QuestNameText { get; set; } = null!;

    public Label QuestDescriptionText { get; set; } = null!;

    /// <summary>
    /// Heading of the tasks. Tells if friends have done them, if only this world still lacks them, or if a chest holds what they ask for.
    /// </summary>
    public Label TasksHeading { get; set; } = null!;

    /// <summary>Parent of the rows for the tasks.</summary>
    public SceneObject TasksHolder { get; set; } = null!;

    /// <summary>Heading of the rewards. Tells if the player got them in another world, as he won't get them again.</summary>
    public Label RewardsHeading { get; set; } = null!;

    /// <summary>Parent of the rewards: first items and gems, then recipes and plans.</summary>
    public SceneObject RewardHolder { get; set; } = null!;

    public Template RewardElement { get; set; } = null!;

    public void PostInject()
    {
        context.InjectDependenciesTo(things);
        tasks = TasksHolder.AllBelow<QuestTrackItemElement>();
        foreach (var task in tasks)
            context.InjectDependenciesTo(task);
    }

    public void Show(Quest quest, QuestInfo info)
    {
        QuestImage.Sprite = info.Picture ?? things.IconOf(info);
        QuestNameText.Text = localizationManager.Translate(info.Title);
        QuestDescriptionText.Text = localizationManager.Translate(info.Description);
        var isClaimed = questManager.IsRewardClaimed(info.Name);
        TasksHeading.Text = localizationManager.Translate(
            questManager.IsDoneByFriends(info.Name) ? "QUEST DONE BY FRIENDS"
            : isClaimed && !quest.completed ? "QUEST LEFT HERE"
            : LiesInChest(quest) ? "QUEST IN CHEST"
            : "QUEST TAKES");
        RewardsHeading.Text = localizationManager.Translate(isClaimed ? "QUEST GAVE" : "QUEST GIVES");
        for (var i = 0; i < tasks.Count; i++)
            tasks[i].SetTaskProgress(i < info.Tasks.Count ? quest.progress.GetValueOrDefault(info.Tasks[i].Name) : default);
        ShowRewards(info.Rewards.OrderBy(reward => things.IsScheme(reward.Name)));
    }

    /// <summary>Whether a chest holds something that an open task asks for. Tasks count only what players carry.</summary>
    private bool LiesInChest(Quest quest) => boxManager.GetBuiltBoxes().SelectMany(box => boxManager.GetBoxItems(box.id))
        .Any(item => quest.progress.TryGetValue(item.itemId, out var task) && !task.IsComplete);

    private void ShowRewards(IEnumerable<RewardUnit> given)
    {
        foreach (var cell in rewards)
            cell.SceneObject.Destroy();
        rewards.Clear();
        foreach (var reward in given)
            rewards.Add(Fill(RewardElement.Instantiate(RewardHolder).Get<RewardUIElement>()!, reward));
        // Make room for many rewards: a quest may give all plans for a house.
        RewardHolder.Get<GridLayout>()!.Columns = rewards.Count <= SmallInRow ? SmallInRow : (rewards.Count + 1) / 2;
        RewardHolder.Transform.LocalScale = new(rewards.Count <= LargeInRow ? 1 : SmallScale);
    }

    private RewardUIElement Fill(RewardUIElement cell, RewardUnit reward)
    {
        var isScheme = things.IsScheme(reward.Name);
        cell.RewardImage.Sprite = things.IconOf(reward.Name);
        cell.RewardImage.Enabled = cell.RewardImage.Sprite is not null;
        cell.BackImage.Sprite = things.KindOf(reward.Name, isSmall: true).Background;
        cell.BackImage.Enabled = cell.BackImage.Sprite is not null;
        cell.RewardCount.Text = isScheme ? "" : reward.Value.ToString(CultureInfo.InvariantCulture);
        cell.Scheme.SetActive(isScheme);
        cell.Tooltip.Text = localizationManager.Translate(things.TitleOf(reward.Name));
        return cell;
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>A quest card on the HUD.</summary>
public sealed class QuestTrackCountView : Component, IScrollSelectable, IPostInject
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IQuestUIController questUIController = null!;

    private readonly QuestedThings things = new();
    private IReadOnlyList<QuestTrackItemElement> items = [];
    private string? questId;

    /// <summary>The visible part of the card.</summary>
    public QuestCardFace Face { get; set; } = null!;

    public void PostInject()
    {
        context.InjectDependenciesTo(things);
        items = Face.ItemsContainer.AllBelow<QuestTrackItemElement>();
        foreach (var item in items)
            context.InjectDependenciesTo(item);
        Face.NextButton.Clicked = NextClick;
        Face.RewardButton.Clicked = GetReward;
        Face.FoldedButton.Clicked = () => commonGameUIController.GetQuestTrackView()?.SetSelectedItem(this);
    }

    public string? GetQuestId() => questId;

    public void SetQuestId(string? qid)
    {
        questId = qid;
        var quest = questManager.GetQuest(qid);
        var waits = qid is not null && questManager.IsCompleted(qid) && !questManager.IsRewardClaimed(qid);
        var title = quest?.GetInfo() is { } info ? localizationManager.Translate(info.Title) : "";
        (Face.Title.Text, Face.FoldedTitle.Text) = (title, title);
        Face.FoldedIcon.Sprite = quest?.GetInfo() is { } shown ? things.IconOf(shown) : null;
        ShowTasks(quest);
        Face.RewardButton.SceneObject.SetActive(waits);
        Face.FoldedPresent.SetActive(waits);
        Face.NextButton.SceneObject.SetActive(!waits && questManager.GetQuests().Count > 1);
        SceneObject.SetActive(qid is not null);
    }

    public void SetSelected(bool isSelected, bool callOnClick) { }

    public RectTransform GetTransform() => this.Rect();

    public void NextClick() => commonGameUIController.GetQuestTrackView()?.SetNext();

    /// <summary>Opens the journal at the tracked quest, even if this card shows another one.</summary>
    public void GetReward()
    {
        if (questTrackManager.GetTracked() is { } tracked)
            questUIController.Open(tracked.questInfoId);
    }

    private void ShowTasks(Quest? quest)
    {
        var tasks = (quest?.progress.Values ?? Enumerable.Empty<TaskProgress>())
            .Where(task => databaseManager.ContainsInfo(task.name)).OrderBy(task => task.name, StringComparer.Ordinal).ToArray();
        for (var i = 0; i < items.Count; i++)
            items[i].SetTaskProgress(i < tasks.Length ? tasks[i] : default);
    }
}

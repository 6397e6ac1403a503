using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.Quests;

namespace Drelan.Kesh.Mission.Quest;

[Singleton]
[PostResolveDependency(typeof(IQuestManager))]
public sealed class QuestUIController : BaseUIController, IQuestUIController, IPostResolved
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IQuestView view = null!;
    [Inject] private readonly IQuestManager questManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;

    private readonly QuestedThings things = new();

    /// <summary>Icon for things that have none of their own.</summary>
    public Sprite DefaultQuestIcon { get; set; } = Icons.Get("scroll-quill");

    public void PostResolved() => context.InjectDependenciesTo(things);

    public void Open()
    {
        view.SetQuests(questManager.GetQuests());
        view.Open();
    }

    public void Open(string questId)
    {
        Open();
        view.OpenQuestListPanel();
        if (questManager.GetQuest(questId) is { } quest)
            view.OpenQuest(quest);
    }

    public void StartQuest(string questName) => questManager.StartQuest(questName);

    public void ToggleTrackQuest(string questId) => questTrackManager.ToggleTrack(questId);

    public bool QuestIsTracked(string questId) => questTrackManager.GetTracked()?.questInfoId == questId;

    public bool QuestCompleted(string questId) => questManager.GetQuest(questId) is { completed: true };

    public void GiveQuestReward(string questId) => questManager.ClaimReward(questId);

    public Quest? GetTrackedQuest() => questTrackManager.GetTracked();

    public int GetCurrencyCount(CurrencyType currencyType) => currenciesManager.GetCurrencyAmount(CurrencyType.Gems);

    public Sprite GetIconByItemName(string itemName) => things.IconOf(itemName) ?? DefaultQuestIcon;

    public bool QuestIsAvailable(string questId) => questManager.IsActive(questId);

    public bool IsRewardClaimed(string id) => questManager.IsRewardClaimed(id);

    public void FinishQuest(string id) => questManager.CompleteQuest(id);

    public new bool IsOpened() => view.IsActive();

    public Sprite? GetBackgroundSpriteByItemName(string itemName) => things.KindOf(itemName, isSmall: true).Background;
}

using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The journal of quests.</summary>
public interface IQuestUIController : IUIController
{
    void Open();

    /// <summary>Opens it on that quest.</summary>
    void Open(string questId);

    void StartQuest(string questName);

    void ToggleTrackQuest(string questId);

    bool QuestIsTracked(string questId);

    /// <summary>It is done, whether its reward is claimed or not.</summary>
    bool QuestCompleted(string questId);

    void GiveQuestReward(string questId);

    Quest? GetTrackedQuest();

    int GetCurrencyCount(CurrencyType currencyType);

    /// <summary>The icon of whatever a task or a reward names.</summary>
    Sprite GetIconByItemName(string itemName);

    bool QuestIsAvailable(string questId);

    bool IsRewardClaimed(string id);

    /// <summary>Counts it as done, whatever is missing.</summary>
    void FinishQuest(string id);

    bool IsOpened();

    /// <summary>What lies behind the icon of a recipe or a plan; none behind all else.</summary>
    Sprite? GetBackgroundSpriteByItemName(string itemName);
}

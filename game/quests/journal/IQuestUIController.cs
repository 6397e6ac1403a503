using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The quest journal.</summary>
public interface IQuestUIController : IUIController
{
    void Open();

    /// <summary>Opens the journal at a quest.</summary>
    void Open(string questId);

    void StartQuest(string questName);

    void ToggleTrackQuest(string questId);

    bool QuestIsTracked(string questId);

    /// <summary>Whether the quest is completed, with its reward claimed or not.</summary>
    bool QuestCompleted(string questId);

    void GiveQuestReward(string questId);

    Quest? GetTrackedQuest();

    int GetCurrencyCount(CurrencyType currencyType);

    /// <summary>Icon of a thing that a task or reward names.</summary>
    Sprite GetIconByItemName(string itemName);

    bool QuestIsAvailable(string questId);

    bool IsRewardClaimed(string id);

    /// <summary>Completes a quest, even if its tasks are not done.</summary>
    void FinishQuest(string id);

    bool IsOpened();

    /// <summary>Background for the icon of a recipe or plan; null for everything else.</summary>
    Sprite? GetBackgroundSpriteByItemName(string itemName);
}

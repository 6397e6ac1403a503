using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The pages of the journal.</summary>
public interface IQuestView : IView
{
    /// <summary>What the list shows when it is opened next.</summary>
    void SetQuests(ICollection<Quest> quests);

    void OnSlotClicked(int questIndex);

    /// <summary>Turns to the page of that quest.</summary>
    void OpenQuest(Quest quest);

    void OpenQuestListPanel();

    /// <summary>The rows of the list that are shown.</summary>
    IReadOnlyList<QuestSlot> GetSlots();

    /// <summary>The page of one quest is open.</summary>
    bool IsQuestInfoPanelActive();
}

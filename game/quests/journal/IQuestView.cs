using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Quest;

public interface IQuestView : IView
{
    /// <summary>Sets the quests that the list shows when it is opened next.</summary>
    void SetQuests(ICollection<Quest> quests);

    void OnSlotClicked(int questIndex);

    /// <summary>Opens the page of a quest.</summary>
    void OpenQuest(Quest quest);

    void OpenQuestListPanel();

    /// <summary>The rows of the list.</summary>
    IReadOnlyList<QuestSlot> GetSlots();

    /// <summary>Whether the page of a quest is open.</summary>
    bool IsQuestInfoPanelActive();
}

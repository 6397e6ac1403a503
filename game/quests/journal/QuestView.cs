using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>The journal is not written yet.</summary>
[Singleton]
public sealed class QuestView : AbsentView, IQuestView
{
    public void SetQuests(ICollection<Quest> quests) { }

    public void OnSlotClicked(int questIndex) { }

    public void OpenQuest(Quest quest) { }

    public void OpenQuestListPanel() { }

    public IReadOnlyList<QuestSlot> GetSlots() => [];

    public bool IsQuestInfoPanelActive() => false;
}

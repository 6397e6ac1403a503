using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>There is nothing to write down yet.</summary>
[Singleton]
public sealed class QuestUIController : BaseUIController, IQuestUIController, IAbsent
{
    public void Open() { }

    public void Open(string questId) { }

    public void StartQuest(string questName) { }

    public void ToggleTrackQuest(string questId) { }

    public bool QuestIsTracked(string questId) => false;

    public bool QuestCompleted(string questId) => false;

    public void GiveQuestReward(string questId) { }

    public Quest? GetTrackedQuest() => null;

    public int GetCurrencyCount(CurrencyType currencyType) => 0;

    public Sprite GetIconByItemName(string itemName) => Icons.Get(itemName);

    public bool QuestIsAvailable(string questId) => false;

    public bool IsRewardClaimed(string id) => false;

    public void FinishQuest(string id) { }

    public new bool IsOpened() => false;

    public Sprite? GetBackgroundSpriteByItemName(string itemName) => null;
}

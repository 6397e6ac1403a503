using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>A single imp is left at the temple and talks to the players. The story stays here, also after Vizuv was beaten.</summary>
public sealed class WaitForInformationState(MainQuestStateWaitForInformationInfo info) : MainQuestStateHandlerBase
{
    private const int ImpId = 0;

    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    public override MainQuestStateInfo Info => info;

    /// <summary>Spawns the imp. Only the host can do so.</summary>
    public override void PostInject() => npcManager.SpawnNPC(
        info.ImpNpcName, mainQuestManager.GetTemplePosition(), Quaternion.Identity, ImpId,
        NPCWorldLayer.YavOnly, stateIndex: 0, workplaceGuid: null, saveState: true, forced: false);

    public override void EnterState() => analyticsManager.SendEvent(AnalyticsEventType.MQST_VIZUV_4_CLEAR);

    public override void ExitState() => npcManager.DespawnNPC(ImpId);

    public override MainQuestPanelData GetPanelData() => Panel(alwaysExpand: false, getDirection: null);
}

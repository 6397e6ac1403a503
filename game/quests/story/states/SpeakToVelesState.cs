using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>An old man waits at a table. The conversation with him ends this state.</summary>
public sealed class SpeakToVelesState(MainQuestStateSpeakToVelesInfo info) : MainQuestStateHandlerBase
{
    private const string FirstDirAnalyticsEventSendKey = "FirstDir1AnalyticsEventSendKey";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private WayArrow arrow = null!;

    public override MainQuestStateInfo Info => info;

    public override void PostInject() =>
        arrow = context.InjectDependenciesTo(new WayArrow(mainQuestManager.GetVelesPosition, info.GetDirectionTimer,
            FirstDirAnalyticsEventSendKey, AnalyticsEventType.MQST_VIZUV_0_FIRSTDIR, AnalyticsEventType.MQST_VIZUV_0_DIR)
            {
                Height = info.ArrowHeight,
            });

    public override void PerformUpdate() => arrow.Update(GameEngine.Current.Clock.UnscaledDelta);

    public override void ExitState()
    {
        analyticsManager.SendEvent(AnalyticsEventType.MQST_VIZUV_1_START);
        arrow.Hide();
    }

    public override MainQuestPanelData GetPanelData() => Panel(alwaysExpand: true, arrow.Show);
}

using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The players have to find the temple of the imps. A player who is near the temple can start the fight.</summary>
public sealed class FindImpsTempleState(MainQuestStateFindTempleInfo info) : MainQuestStateHandlerBase
{
    private const string FirstDirAnalyticsEventSendKey = "FirstDir2AnalyticsEventSendKey";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    private InteractOptionData interactOption = null!;
    private WayArrow arrow = null!;
    private bool interactShowing;

    public override MainQuestStateInfo Info => info;

    public override void PostInject()
    {
        interactOption = new()
        {
            OptionName = InteractOptionName.MainQuestImpGreenFight, IsAvailable = true, InteractionType = InteractionType.StaticNpcDialog,
            Callback = _ => mainQuestManager.SetState(info.NextState),
        };
        arrow = context.InjectDependenciesTo(new WayArrow(
            mainQuestManager.GetTemplePosition, info.GetDirectionTimer, FirstDirAnalyticsEventSendKey,
            AnalyticsEventType.MQST_VIZUV_2_FIRSTDIR, AnalyticsEventType.MQST_VIZUV_2_DIR));
    }

    public override void PerformUpdate()
    {
        var isThere = playerManager.GetLocalPlayer() is { } player && !player.IsDead() && !player.IsSpirit()
            && Vector3.DistanceSquared(playerManager.GetLocalPlayerPosition(), mainQuestManager.GetTemplePosition())
                < info.InteractDistance * info.InteractDistance;
        ShowInteract(isThere);
        arrow.Update(GameEngine.Current.Clock.UnscaledDelta);
    }

    public override void ExitState()
    {
        ShowInteract(false);
        arrow.Hide();
    }

    public override MainQuestPanelData GetPanelData() => Panel(alwaysExpand: false, arrow.Show);

    private void ShowInteract(bool show)
    {
        if (show == interactShowing || !commonGameView.IsAlive())
            return;
        interactShowing = show;
        commonGameView.GetInteractMenuController().ShowInteractMenu(show, interactOption);
    }
}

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

    /// <summary>
    /// Seconds for which the imps can't be called after the player was at his tomb, as he may press its key twice.
    /// </summary>
    private const float TombPause = 1.5f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    private InteractOptionData interactOption = null!;
    private WayArrow arrow = null!;
    private bool interactShowing;
    private float pause;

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
        var isLiving = playerManager.GetLocalPlayer() is { IsLiving: true };
        var isThere = isLiving
            && Vector3.DistanceSquared(playerManager.GetLocalPlayerPosition(), mainQuestManager.GetTemplePosition())
                < info.InteractDistance * info.InteractDistance;
        var seconds = GameEngine.Current.Clock.UnscaledDelta;
        // The player comes back for his weapons, and must not call the imps who killed him first. His tomb may also lie on the way to them.
        pause = isLiving && IsAtTomb() ? TombPause : MathF.Max(0, pause - seconds);
        ShowInteract(isThere && pause == 0);
        arrow.Update(seconds);
    }

    public override void ExitState()
    {
        ShowInteract(false);
        arrow.Hide();
    }

    public override MainQuestPanelData GetPanelData() => Panel(alwaysExpand: false, arrow.Show);

    private bool IsAtTomb() => commonGameView.IsAlive()
        && commonGameView.GetInteractMenuController().GetElementByInteractionType(InteractionType.Tomb) is not null;

    private void ShowInteract(bool show)
    {
        if (show == interactShowing || !commonGameView.IsAlive())
            return;
        interactShowing = show;
        commonGameView.GetInteractMenuController().ShowInteractMenu(show, interactOption);
    }
}

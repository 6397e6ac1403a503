using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>The imps fight before their temple. If all players stay away for a while, the imps have won.</summary>
public sealed class FightMobsState(MainQuestStateFightImpsInfo info) : MainQuestStateHandlerBase
{
    private const float NotAway = -1;

    /// <summary>
    /// If all players are farther from the temple than this, in metres, nobody is called back. They can't return in time, for example after
    /// they have died and woken up at home.
    /// </summary>
    private const float TooFar = 120;

    /// <summary>Seconds that the camera takes to turn to the imps.</summary>
    private const float TurnTime = 0.8f;

    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly IEventMobManager eventMobManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private int activeEventId = -1;

    /// <summary>Seconds until the fight is lost while all players are away; otherwise <see cref="NotAway"/>.</summary>
    private float failTimer = NotAway;

    public override MainQuestStateInfo Info => info;

    public override void PostInject() => eventMobManager.AddListener<EventMobEvent>(OnEventMob, EventContextType.Scene);

    public override void EnterState()
    {
        analyticsManager.SendEvent(AnalyticsEventType.MQST_VIZUV_3_SPAWN);
        var temple = mainQuestManager.GetTemplePosition();
        activeEventId = eventMobManager.StartEventMasterOnly(info.ImpEventName, temple, Quaternion.Identity);
        if (Vector3.Distance(playerManager.GetLocalPlayerPosition(), temple) < info.ArenaRadius)
            cameraManager.SetTargetRotation(temple + info.Origin, TurnTime, lockCamera: false);
    }

    public override void ExitState()
    {
        failTimer = NotAway;
        commonGameUIController.HideReturnToBattlefieldTimer();
        eventMobManager.RemoveListener<EventMobEvent>(OnEventMob, EventContextType.Scene);
        eventMobManager.StopEvent(activeEventId, EventResult.Cancel);
    }

    public override void PerformUpdate()
    {
        var nearest = FindNearest();
        if (nearest < info.ArenaRadius)
        {
            if (failTimer != NotAway)
                commonGameUIController.HideReturnToBattlefieldTimer();
            failTimer = NotAway;
            return;
        }
        failTimer = failTimer == NotAway ? info.FailTime : failTimer - GameEngine.Current.Clock.UnscaledDelta;
        if (failTimer > 0)
        {
            if (nearest < TooFar)
                commonGameUIController.SetReturnToBattlefieldTimer((int)MathF.Ceiling(failTimer));
            else
                commonGameUIController.HideReturnToBattlefieldTimer();
            return;
        }
        // Restart the timer, as the room may take a moment to change the state.
        failTimer = info.FailTime;
        mainQuestManager.SetState(info.FailState);
    }

    public override MainQuestPanelData GetPanelData() => Panel(alwaysExpand: false, getDirection: null);

    private void OnEventMob(EventMobEventParameters told)
    {
        if (told.eventHash != activeEventId || activeEventId == -1)
            return;
        eventMobManager.StopEvent(told.eventHash, told.Result);
        // The event also ends when all players have left, in which case the imps have won.
        mainQuestManager.SetState(told.Result == EventResult.Success || FindNearest() < info.ArenaRadius ? info.NextState : info.FailState);
    }

    /// <summary>Distance between the temple and the nearest player, in metres.</summary>
    private float FindNearest()
    {
        var (temple, nearest) = (mainQuestManager.GetTemplePosition(), float.PositiveInfinity);
        foreach (var player in playersIdManager.GetAllPlayerInstances())
            nearest = MathF.Min(nearest, Vector3.Distance(player.Transform.Position, temple));
        return nearest;
    }
}

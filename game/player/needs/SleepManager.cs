using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Buildings;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Effects;

public sealed class FatigueState
{
    public float playerFatigueLevel;
    public string? currRestedBuff;
}

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IDatabaseManager), typeof(IEffectsManager))]
public sealed class SleepManager : Component, ISleepManager, IPostResolved, IEventController<OnFatigueEvent, OnFatigueEventParameters>
{
    public const string PlayerFatigueStatePreferenceKey = "FatigueState";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ISleepUIController sleepUIController = null!;

    private EventController<OnFatigueEvent, OnFatigueEventParameters> eventController = null!;
    private NeedEffect? effect;
    private SlowUpdateProc fatigueAutoSaveProc = null!;
    private FatigueState? fatigueState;
    private IBed? currentBed;
    private bool isSleeping;
    private bool isNavWalking;
    private int bedComfort = 1;
    private float sleepTime;

    /// <summary>Seconds of sleep after which the player is rested.</summary>
    public float SleepTimeToRest { get; set; } = 10;

    public bool IsTired => effect?.IsFelt == true;

    public void PostResolved()
    {
        fatigueState = preferenceManager.LoadValue(PlayerFatigueStatePreferenceKey, new FatigueState());
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        effect = new(
            effectsManager, databaseManager.GetAllInfoByType<FatigueTriggerInfo>().Select(trigger =>
                (trigger.FatigueLevel, trigger.EffectToApply)),
            TellEffect);
        fatigueAutoSaveProc = new(SaveFatigueState, 1);
    }

    public void AddListener<TA>(Action<OnFatigueEventParameters> action, EventContextType eventContextType) where TA : OnFatigueEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnFatigueEventParameters> action, EventContextType eventContextType) where TR : OnFatigueEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void SaveFatigueState() => preferenceManager.SaveValue(PlayerFatigueStatePreferenceKey, fatigueState);

    public void ResetFatigue()
    {
        fatigueState!.playerFatigueLevel = 0;
        effect?.End();
        SaveFatigueState();
    }

    public void ApplyRestedBuff()
    {
        if (bedComfort <= 0)
            return;
        if (!string.IsNullOrEmpty(fatigueState!.currRestedBuff))
            effectsManager.RemoveEffect(fatigueState.currRestedBuff);
        fatigueState.currRestedBuff = $"Effects/Mixed/Rested{Math.Min(10, bedComfort)}";
        effectsManager.ApplyEffect(fatigueState.currRestedBuff);
        SaveFatigueState();
    }

    public void StartSleeping(IBed bed, bool goToNav)
    {
        (currentBed, bedComfort) = (bed, bed.CurrComfortLevel);
        (sleepTime, isSleeping, isNavWalking) = (0, true, goToNav);
        var player = playerManager.GetLocalPlayer()!;
        // Lying in the bed moves the player into it. He comes back to life beside it, and not on the roof of a camp bed.
        playerManager.SetLastBed(bed.Guid, playerManager.GetLocalPlayerPosition());
        if (goToNav)
            player.GoToNav();
        else
            player.SetSleepingState(true, bed.IsT2, bed.SleepPivot.Position, bed.SleepPivot.Rotation);
        sleepUIController.Open();
    }

    public void EndSleeping(bool freeBed)
    {
        if (currentBed is not { } bed || !isSleeping)
            return;
        if (sleepTime >= SleepTimeToRest)
        {
            ResetFatigue();
            ApplyRestedBuff();
        }
        (sleepTime, isSleeping, isNavWalking) = (SleepTimeToRest, false, false);
        if (freeBed)
            bed.FreeBed();
        playerManager.GetLocalPlayer()?.SetSleepingState(false, bed.IsT2, bed.SleepPivot.Position, bed.SleepPivot.Rotation);
        currentBed = null;
    }

    public bool IsLocalPlayerSleeping() => isSleeping;

    public bool IsUsing(IBed bed) => isSleeping && currentBed == bed;

    public float GetSleepProgress() => sleepTime / SleepTimeToRest;

    public bool IsNavWalking() => isNavWalking;

    public int GetCurrentComfort() => bedComfort;

    protected override void OnUpdate()
    {
        if (fatigueState is null)
            return;
        fatigueState.playerFatigueLevel += playerStatsManager.GetStatValue(PlayerStatType.FatiguePower) * Engine.Clock.Delta;
        effect?.Follow(fatigueState.playerFatigueLevel);
        fatigueAutoSaveProc.ProceedOnFixedUpdate();
        if (!isSleeping)
            return;
        sleepTime += Engine.Clock.Delta;
        if (playerManager.GetLocalPlayer() is not { } player)
            return;
        // The bed falls if another player takes down the floor below it.
        if (!isNavWalking)
            player.Transform.Position = currentBed!.SleepPivot.Position;
        // Death ends the sleep, as the player's spirit couldn't leave the bed otherwise.
        if (player.IsDead() || (sleepTime >= SleepTimeToRest && !player.IsSpirit()))
            EndSleeping(freeBed: true);
    }

    private void TellEffect(string before, string now, float threshold)
    {
        eventController.RaiseEvent<OnFatigueEvent>(new(now, threshold, FatigueAction.EffectApplied));
        eventController.RaiseEvent<OnFatigueEvent>(new(before, threshold, FatigueAction.EffectCancelled));
    }
}

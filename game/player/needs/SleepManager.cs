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
    private const string PlayerFatigueStatePreferenceKey = "FatigueState";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ISleepUIController sleepUIController = null!;

    private EventController<OnFatigueEvent, OnFatigueEventParameters> eventController = null!;
    private List<FatigueTriggerInfo> fatigueTriggers = [];
    private SlowUpdateProc fatigueAutoSaveProc = null!;
    private FatigueState? fatigueState;
    private string fatigueEffect = "";
    private IBed? currentBed;
    private bool isSleeping;
    private bool isNavWalking;
    private int bedComfort = 1;
    private float sleepTime;

    /// <summary>Seconds of sleep that refresh.</summary>
    public float SleepTimeToRest { get; set; } = 10;

    public void PostResolved()
    {
        fatigueState = preferenceManager.LoadValue(PlayerFatigueStatePreferenceKey, new FatigueState());
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        fatigueTriggers = [.. databaseManager.GetAllInfoByType<FatigueTriggerInfo>().OrderByDescending(trigger => trigger.FatigueLevel)];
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
        if (fatigueEffect.Length > 0)
            effectsManager.RemoveEffect(fatigueEffect);
        fatigueEffect = "";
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
        (currentBed, bedComfort) = (bed, bed.GetComfort());
        (sleepTime, isSleeping, isNavWalking) = (0, true, goToNav);
        var player = playerManager.GetLocalPlayer()!;
        if (goToNav)
            player.GoToNav();
        else
            player.SetSleepingState(true, bed.IsT2, bed.SleepPivot.Position, bed.SleepPivot.Rotation);
        sleepUIController.Open();
        playerManager.SetLastBed(bed.GetGuid(), playerManager.GetLocalPlayerPosition());
    }

    public void EndSleeping(bool freeBed)
    {
        if (currentBed is not { } bed || !isSleeping)
            return;
        if (sleepTime >= SleepTimeToRest)
            ApplyRestedBuff();
        (sleepTime, isSleeping, isNavWalking) = (SleepTimeToRest, false, false);
        if (freeBed)
            bed.FreeBed();
        playerManager.GetLocalPlayer()?.SetSleepingState(false, bed.IsT2, bed.SleepPivot.Position, bed.SleepPivot.Rotation);
        currentBed = null;
    }

    public bool IsLocalPlayerSleeping() => isSleeping;

    public float GetSleepProgress() => sleepTime / SleepTimeToRest;

    public bool IsNavWalking() => isNavWalking;

    public int GetCurrentComfort() => bedComfort;

    protected override void OnUpdate()
    {
        if (fatigueState is null)
            return;
        fatigueState.playerFatigueLevel += playerStatsManager.GetStatValue(PlayerStatType.FatiguePower) * Engine.Clock.Delta;
        CheckTriggers();
        fatigueAutoSaveProc.ProceedOnFixedUpdate();
        if (!isSleeping)
            return;
        sleepTime += Engine.Clock.Delta;
        if (sleepTime >= SleepTimeToRest && playerManager.GetLocalPlayer() is { } player && !player.IsSpirit())
            EndSleeping(freeBed: true);
    }

    /// <summary>The highest threshold that was reached decides which effect the player has.</summary>
    private void CheckTriggers()
    {
        foreach (var trigger in fatigueTriggers)
        {
            if (trigger.FatigueLevel > fatigueState!.playerFatigueLevel)
                continue;
            if (trigger.EffectToApply != fatigueEffect)
                ChangeEffect(trigger);
            return;
        }
    }

    private void ChangeEffect(FatigueTriggerInfo trigger)
    {
        var before = fatigueEffect;
        if (before.Length > 0)
            effectsManager.RemoveEffect(before);
        fatigueEffect = trigger.EffectToApply;
        eventController.RaiseEvent<OnFatigueEvent>(new(fatigueEffect, trigger.FatigueLevel, FatigueAction.EffectApplied));
        eventController.RaiseEvent<OnFatigueEvent>(new(before, trigger.FatigueLevel, FatigueAction.EffectCancelled));
        if (fatigueEffect.Length > 0)
            effectsManager.ApplyEffect(fatigueEffect);
    }
}

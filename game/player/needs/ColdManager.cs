using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Effects;

public struct WarmnessState
{
    public float playerWarmLevel;
}

[Singleton]
[PostResolveDependency(
    typeof(IPlayerManager), typeof(ITerrainManager), typeof(ILoadSceneManager), typeof(IEffectsManager), typeof(IDatabaseManager))]
public sealed class ColdManager : Component, IColdManager, IPostResolved, IEventController<OnColdnessEvent, OnColdnessEventParameters>
{
    public const string PlayerWarmnessStatePreferenceKey = "WarmnessState";

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;

    private EventController<OnColdnessEvent, OnColdnessEventParameters> eventController = null!;
    private NeedEffect? effect;
    private SlowUpdateProc warmnessAutoSaveProc = null!;
    private SlowUpdateProc environmentCheckProc = null!;
    private WarmnessState warmnessState;

    /// <summary>Null while the player is dead or a spirit, and until the land below him has loaded.</summary>
    private float? environmentColdnessLevel;

    /// <summary>Degrees a second by which the body cools, for each degree of cold above the player's resistance.</summary>
    public float FreezeSpeed { get; set; } = 0.02f;

    public float WarmingSpeed { get; set; } = 0.2f;

    public float InitWarmLevel { get; set; } = 36.6f;

    public float MaxWarmLevel { get; set; } = 37;

    public void PostResolved()
    {
        warmnessState = preferenceManager.LoadValue(PlayerWarmnessStatePreferenceKey, new WarmnessState());
        if (warmnessState.playerWarmLevel == 0)
            ResetPlayerWarmness();
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        // The temperature is negated, as a higher severity means a worse need.
        effect = new(
            effectsManager, databaseManager.GetAllInfoByType<ColdTriggerInfo>().Select(trigger =>
                (-trigger.WarmnessLevel, trigger.EffectToApply)),
            TellEffect);
        warmnessAutoSaveProc = new(SaveWarmnessState, 1);
        environmentCheckProc = new(CheckEnvironment, 5);
    }

    public void AddListener<TA>(Action<OnColdnessEventParameters> action, EventContextType eventContextType) where TA : OnColdnessEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnColdnessEventParameters> action, EventContextType eventContextType)
        where TR : OnColdnessEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void SaveWarmnessState() => preferenceManager.SaveValue(PlayerWarmnessStatePreferenceKey, warmnessState);

    public float GetPlayerWarmness() => warmnessState.playerWarmLevel;

    public void ResetPlayerWarmness()
    {
        warmnessState.playerWarmLevel = InitWarmLevel;
        SaveWarmnessState();
    }

    protected override void OnUpdate()
    {
        if (playerManager.GetLocalPlayer() is not { IsLiving: true })
        {
            // He comes back to life at another hour, and often in another place.
            environmentColdnessLevel = null;
            return;
        }
        if (environmentColdnessLevel is null)
            CheckEnvironment();
        if (environmentColdnessLevel is { } coldness)
            ChangeWarmness(coldness - playerStatsManager.GetStatValue(PlayerStatType.ColdnessResist), Engine.Clock.Delta);
        warmnessAutoSaveProc.ProceedOnFixedUpdate();
        environmentCheckProc.ProceedOnFixedUpdate();
        effect?.Follow(-warmnessState.playerWarmLevel);
    }

    private void ChangeWarmness(float coldness, float seconds)
    {
        var speed = coldness > 0 ? FreezeSpeed : WarmingSpeed;
        warmnessState.playerWarmLevel = Math.Min(warmnessState.playerWarmLevel - coldness * speed * seconds, MaxWarmLevel);
        if (coldness > 0 && !effectsManager.IsEffectActive(EffectType.Coldness))
            effectsManager.ApplyEffect(EffectType.Coldness);
        else if (coldness < 0 && effectsManager.IsEffectActive(EffectType.Coldness))
            effectsManager.RemoveEffect(EffectType.Coldness);
    }

    private void CheckEnvironment()
    {
        if (terrainManager.GetBiom(playerManager.GetLocalPlayerPosition()) is { } biome)
            environmentColdnessLevel = Engine.Module<Renderer>().Day.IsNight ? biome.GetNightColdnessLevel() : biome.GetDayColdnessLevel();
    }

    private void TellEffect(string before, string now, float threshold)
    {
        if (before.Length > 0)
            eventController.RaiseEvent<OnColdnessEvent>(new(before, -threshold, ColdAction.EffectCancelled));
        eventController.RaiseEvent<OnColdnessEvent>(new(now, -threshold, ColdAction.EffectApplied));
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Effects;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IDatabaseManager), typeof(IPreferenceManager), typeof(IPlayerStatsManager))]
public sealed class EffectsManager : Component, IEffectsManager, IPostResolved
{
    private const string EffectsStatePreferenceKey = "EffectsState";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;

    private readonly ActiveEffects saveableEffects = new(new());
    private readonly ActiveEffects temporaryEffects = new(new());
    private readonly Dictionary<string, float> periodicalEffects = [];
    private readonly List<string> ticked = [];
    private readonly Dictionary<EffectGroup, List<string>> groupEffects = [];
    private EventController<OnEffectEvent, OnEffectEventParameters>? eventController;
    private SlowUpdateProc? effectsAutoSaveProc;

    /// <summary>How many effects of each group may be active at once. A group without a limit holds one.</summary>
    public IReadOnlyList<EffectGroupLimit> EffectGroupsLimits { get; set; } = [];

    public void PostResolved()
    {
        LoadEffects();
        effectsAutoSaveProc = new(SaveEffectsState, 1);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
    }

    public void AddListener<TA>(Action<OnEffectEventParameters> action, EventContextType eventContextType) where TA : OnEffectEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnEffectEventParameters> action, EventContextType eventContextType) where TR : OnEffectEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public bool IsEffectActive(string effectType) => temporaryEffects.Contains(effectType) || saveableEffects.Contains(effectType);

    public bool ApplyEffect(string effectType, float length = 0, string? byItem = null)
    {
        if (GetEffectByName(effectType) is not { } effect)
            return false;
        MakeRoom(effect.GetEffectGroup());
        var state = (effect.IsSaveableEffect() ? saveableEffects : temporaryEffects).State;
        var timed = !effect.IsEndless() || length != 0;
        var isNew = timed ? !state.timedEffects.ContainsKey(effectType) : !state.staticEffects.Contains(effectType);
        var started =
            isNew ? Start(state, effect, effectType, timed, length, byItem) : timed && Prolong(state, effect, effectType, length, byItem);
        if (started)
        {
            if (effect.IsPeriodical())
                periodicalEffects.TryAdd(effectType, effect.GetTickPeriod());
            Raise(effectType, byItem, isNew ? EffectAction.Applied : EffectAction.Refreshed);
            SaveEffectsState();
        }
        return started;
    }

    public bool RemoveEffect(string effectType) => End(effectType, EffectAction.Cancelled);

    public void IncreaseEffectLength(string effectType, float additionalLength)
    {
        if (FindTimed(effectType) is not { } data)
            return;
        data.currLength += additionalLength;
        SaveEffectsState();
    }

    public void SaveEffectsState() =>
        preferenceManager.SaveValue(EffectsStatePreferenceKey, new EffectsState(saveableEffects.State));

    public void ResetEffectsState()
    {
        saveableEffects.Replace(new());
        temporaryEffects.Replace(new());
        SaveEffectsState();
    }

    public float GetCurrentEffectLength(string effectType) => FindTimed(effectType)?.currLength ?? 0;

    public IEffectInfo? GetEffectByName(string effectType) => databaseManager.FindInfo<IEffectInfo>(effectType);

    public void SendLoadedEffectsEvents()
    {
        foreach (var (effect, data) in saveableEffects.State.timedEffects.ToArray())
            Raise(effect, data.appliedByItem, EffectAction.Applied);
        foreach (var effect in saveableEffects.State.staticEffects.ToArray())
            Raise(effect, null, EffectAction.Applied);
    }

    public List<string> GetActiveEffects() =>
    [
        .. saveableEffects.State.staticEffects, .. temporaryEffects.State.staticEffects,
        .. saveableEffects.State.timedEffects.Keys, .. temporaryEffects.State.timedEffects.Keys,
    ];

    public List<string> GetActiveFoodEffects() =>
    [
        .. saveableEffects.State.timedEffects.Keys.Concat(temporaryEffects.State.timedEffects.Keys)
            .Where(effect => effect.Contains("Consumables", StringComparison.Ordinal)),
    ];

    public void OnPlayerDeath()
    {
        string[] active =
        [
            .. temporaryEffects.State.timedEffects.Keys, .. temporaryEffects.State.staticEffects,
            .. saveableEffects.State.timedEffects.Keys, .. saveableEffects.State.staticEffects,
        ];
        foreach (var effect in active)
            if (GetEffectByName(effect) is { } info && !info.IsSaveableAfterDeath())
                RemoveEffect(effect);
    }

    protected override void OnUpdate()
    {
        if (effectsAutoSaveProc is null)
            return;
        foreach (var effect in temporaryEffects.CountDown(Engine.Clock.Delta))
            End(effect, EffectAction.Ended);
        foreach (var effect in saveableEffects.CountDown(Engine.Clock.Delta))
            End(effect, EffectAction.Ended);
        Tick(Engine.Clock.Delta);
        effectsAutoSaveProc.ProceedOnFixedUpdate();
    }

    private void LoadEffects()
    {
        var loaded = new EffectsState(preferenceManager.LoadValue(EffectsStatePreferenceKey, new EffectsState()));
        foreach (var effect in loaded.staticEffects)
            ApplyEffect(effect);
        foreach (var (effect, data) in loaded.timedEffects)
        {
            var left = data.currLength;
            // ApplyEffect may extend the time by the player's stats once more, so restore the saved value.
            if (left > 0 && ApplyEffect(effect, left, data.appliedByItem) && FindTimed(effect) is { } applied)
                applied.currLength = left;
        }
    }

    private bool Start(EffectsState state, IEffectInfo effect, string effectType, bool timed, float length, string? byItem)
    {
        if (timed)
            state.timedEffects.Add(effectType, new()
            {
                currLength = TimeMultiplier(byItem) * (length > 0 ? length : effect.GetLength()),
                appliedByItem = byItem,
            });
        else
            state.staticEffects.Add(effectType);
        foreach (var modifier in effect.GetStatModifiers())
            playerStatsManager.AddStatModifier(modifier.StatModifier);
        GroupOf(effect).Add(effectType);
        return true;
    }

    private bool Prolong(EffectsState state, IEffectInfo effect, string effectType, float length, string? byItem)
    {
        if (Random.Shared.NextSingle() > effect.GetReapplyChance())
            return false;
        var data = state.timedEffects[effectType];
        var longest = length > 0 ? length : effect.GetLength();
        data.currLength = Math.Min(longest, data.currLength + TimeMultiplier(byItem) * effect.GetReapplyLengthIncrease());
        return true;
    }

    private float TimeMultiplier(string? byItem) =>
        databaseManager.FindInfo<ConsumableItemInfo>(byItem) is { Category: ConsumableCategory.Food }
            ? playerStatsManager.GetStatValue(PlayerStatType.FoodTimeMultiplier)
            : 1;

    private void MakeRoom(EffectGroup group)
    {
        var limit = EffectGroupsLimits.FirstOrDefault(row => row.Group == group).Limit;
        if (groupEffects.TryGetValue(group, out var effects) && effects.Count > 0 && effects.Count >= limit)
            RemoveEffect(effects[0]);
    }

    private bool End(string effectType, EffectAction action)
    {
        if (!temporaryEffects.Remove(effectType) && !saveableEffects.Remove(effectType))
            return false;
        if (GetEffectByName(effectType) is { } effect)
        {
            GroupOf(effect).Remove(effectType);
            foreach (var modifier in effect.GetStatModifiers())
                playerStatsManager.RemoveStatModifier(modifier.StatModifier);
        }
        Raise(effectType, null, action);
        if (!IsEffectActive(effectType))
            periodicalEffects.Remove(effectType);
        SaveEffectsState();
        return true;
    }

    private void Tick(float seconds)
    {
        ticked.Clear();
        foreach (var (effect, left) in periodicalEffects)
        {
            periodicalEffects[effect] = left - seconds;
            if (left - seconds <= 0)
                ticked.Add(effect);
        }
        foreach (var effect in ticked)
        {
            Raise(effect, null, EffectAction.Ticked);
            // A listener may have ended the effect.
            if (periodicalEffects.ContainsKey(effect))
                periodicalEffects[effect] = GetEffectByName(effect)?.GetTickPeriod() ?? 0;
        }
    }

    private List<string> GroupOf(IEffectInfo effect)
    {
        if (!groupEffects.TryGetValue(effect.GetEffectGroup(), out var effects))
            groupEffects.Add(effect.GetEffectGroup(), effects = []);
        return effects;
    }

    private EffectSaveableData? FindTimed(string effectType) =>
        temporaryEffects.State.timedEffects.GetValueOrDefault(effectType)
            ?? saveableEffects.State.timedEffects.GetValueOrDefault(effectType);

    private void Raise(string effect, string? byItem, EffectAction action) =>
        eventController?.RaiseEvent<OnEffectEvent>(new(effect, byItem, action));
}

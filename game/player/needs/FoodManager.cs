using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>Raised when the effect of a food begins or ends.</summary>
public abstract class OnFoodEvent : BaseEvent;

public readonly record struct OnFoodEventParameters(string Effect, EffectAction Action);

public struct FoodState
{
    public int maxFoodEffectsCount;
}

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IEffectsManager))]
public sealed class FoodManager : Component, IFoodManager, IPostResolved, IEventController<OnFoodEvent, OnFoodEventParameters>
{
    private const string FoodStatePreferenceKey = "FoodState";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;

    private EventController<OnFoodEvent, OnFoodEventParameters> eventController = null!;
    private List<string> activeFoodEffects = [];
    private FoodState foodState;

    public int MaxFoodEffectsCount { get; set; } = 3;

    public void PostResolved()
    {
        activeFoodEffects = effectsManager.GetActiveFoodEffects().FindAll(IsMeal);
        foodState = preferenceManager.LoadValue(FoodStatePreferenceKey, new FoodState());
        if (foodState.maxFoodEffectsCount < MaxFoodEffectsCount)
        {
            foodState.maxFoodEffectsCount = MaxFoodEffectsCount;
            SaveFoodState();
        }
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        effectsManager.AddListener<OnEffectEvent>(OnEffect, EventContextType.Scene);
    }

    public void AddListener<TA>(Action<OnFoodEventParameters> action, EventContextType eventContextType) where TA : OnFoodEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnFoodEventParameters> action, EventContextType eventContextType) where TR : OnFoodEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public int GetActiveFoodEffectsCount() => activeFoodEffects.Count;

    public int GetMaxFoodEffectsCount() => foodState.maxFoodEffectsCount;

    public bool ApplyFoodEffect(string effectName, string byItem)
    {
        if (activeFoodEffects.Contains(effectName))
            effectsManager.RemoveEffect(effectName);
        else if (activeFoodEffects.Count > 0 && activeFoodEffects.Count >= foodState.maxFoodEffectsCount)
            effectsManager.RemoveEffect(activeFoodEffects[0]);
        effectsManager.ApplyEffect(effectName, 0, byItem);
        return true;
    }

    public void SaveFoodState() => preferenceManager.SaveValue(FoodStatePreferenceKey, foodState);

    protected override void OnDestroyed() => effectsManager?.RemoveListener<OnEffectEvent>(OnEffect, EventContextType.Scene);

    private void OnEffect(OnEffectEventParameters parameters)
    {
        var (effect, action) = (parameters.Effect, parameters.Action);
        var changed = action switch
        {
            EffectAction.Applied => effect.Contains("Consumables", StringComparison.Ordinal) && TryAdd(effect),
            EffectAction.Cancelled or EffectAction.Ended => activeFoodEffects.Remove(effect),
            _ => false,
        };
        if (changed)
            eventController.RaiseEvent<OnFoodEvent>(new(effect, action));
    }

    private bool TryAdd(string effect)
    {
        if (activeFoodEffects.Contains(effect) || !IsMeal(effect))
            return false;
        activeFoodEffects.Add(effect);
        return true;
    }

    /// <summary>Whether an effect takes one of the places for meals. Remedies for wounds don't, or a bandage would cost a meal.</summary>
    private bool IsMeal(string effect) => effectsManager.GetEffectByName(effect)?.GetEffectGroup() != EffectGroup.HealthRegen;
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Indicators;

/// <summary>Shows the local player's health and stamina, and the effects that are active on him.</summary>
[PostResolveDependency(typeof(IPlayerManager), typeof(IEffectsManager))]
public sealed class PlayerIndicators : Component, IPostResolved
{
    private const float HighHealth = 0.7f;
    private const float LowHealth = 0.3f;

    /// <summary>The effects of fatigue. Deep cold has the same ones.</summary>
    private static readonly string[] tiredness =
        [EffectType.StaminaRegenDebuff, EffectType.StaminaRegenDebuffMedium, EffectType.StaminaRegenDebuffStrong];

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly ISleepManager sleepManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<string, PlayerEffectSlot> effectSlots = [];

    public ValueBar Health { get; set; } = null!;

    public Sprite HealthHeightSprite { get; set; } = null!;

    public Sprite HealthMediumSprite { get; set; } = null!;

    public Sprite HealthLowSprite { get; set; } = null!;

    public ValueBar Stamina { get; set; } = null!;

    /// <summary>Hidden while the player's stamina is full.</summary>
    public SceneObject StaminaRow { get; set; } = null!;

    public SceneObject EffectsHolder { get; set; } = null!;

    public Template EffectSlot { get; set; } = null!;

    public void PostResolved()
    {
        effectsManager.AddListener<OnEffectEvent>(OnEffect, EventContextType.Scene);
        effectsManager.SendLoadedEffectsEvents();
        playerManager.AddListener<LocalPlayerHealthChangedEvent>(OnHealth, EventContextType.Scene);
        playerManager.AddListener<LocalPlayerStaminaChangedEvent>(OnStamina, EventContextType.Scene);
        localizationManager.AddListener<LanguageChangedEvent>(_ =>
        {
            foreach (var slot in effectSlots.Values)
                if (slot.IsAlive())
                    slot.ShowName();
        }, EventContextType.Scene);
    }

    /// <summary>Hides the effects of fatigue while only cold causes them, as a player who has slept well would look for a bed.</summary>
    protected override void OnLateUpdate()
    {
        foreach (var effect in tiredness)
            if (effectSlots.TryGetValue(effect, out var slot) && slot.IsAlive())
                slot.SceneObject.SetActive(sleepManager.IsTired);
    }

    private void OnHealth(PlayerHealthChangedEventParameters changed)
    {
        var share = changed.MaxHp > 0 ? changed.Hp / changed.MaxHp : 0;
        Health.Fill.Sprite = share > HighHealth ? HealthHeightSprite : share < LowHealth ? HealthLowSprite : HealthMediumSprite;
        Health.Value = share;
        Health.Text!.Text = $"{MathF.Round(changed.Hp)}/{localizationManager.Number(changed.MaxHp)}";
    }

    private void OnStamina(LocalPlayerStaminaChangedEventParameters changed)
    {
        StaminaRow.SetActive(changed.Stamina < changed.MaxStamina);
        Stamina.Value = changed.MaxStamina > 0 ? changed.Stamina / changed.MaxStamina : 0;
    }

    private void OnEffect(OnEffectEventParameters changed)
    {
        switch (changed.Action)
        {
            case EffectAction.Applied when !effectSlots.ContainsKey(changed.Effect):
                Add(changed);
                break;
            case EffectAction.Cancelled or EffectAction.Ended when effectSlots.Remove(changed.Effect, out var slot):
                if (slot.IsAlive())
                    slot.SceneObject.Destroy();
                break;
        }
    }

    private void Add(OnEffectEventParameters applied)
    {
        var slot = EffectSlot.Instantiate(EffectsHolder).Get<PlayerEffectSlot>()!;
        context.InjectDependenciesTo(slot);
        var byItem = string.IsNullOrEmpty(applied.ForcedIconItem) ? null : databaseManager.GetInfo<IItemInfo>(applied.ForcedIconItem);
        if (slot.SetEffect(applied.Effect, effectsManager, byItem?.GetIcon()))
            effectSlots[applied.Effect] = slot;
    }
}

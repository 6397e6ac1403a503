using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Regenerates the local player's health and stamina, and raises the events for their changes.</summary>
internal sealed class PlayerVitals : IPostInject
{
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private readonly Dictionary<StaminaAction, string> staminaStatByAction = [];
    private readonly GameClock clock = GameEngine.Current.Clock;
    private SlowUpdateProc healthRegen = null!;

    public NetworkPlayer? Player { get; private set; }

    public EventController<PlayerHealthChangedEvent, PlayerHealthChangedEventParameters> HealthEvents { get; private set; } = null!;

    public EventController<LocalPlayerStaminaChangedEvent, LocalPlayerStaminaChangedEventParameters> StaminaEvents { get; private set; } =
        null!;

    public void PostInject()
    {
        HealthEvents = new(loadSceneManager, autoUnloadSceneEvents: true);
        StaminaEvents = new(loadSceneManager, autoUnloadSceneEvents: true);
        healthRegen = new(RegenerateHealth, playerStatsManager.GetStatValue(PlayerStatType.HealthRegenPeriod));
        effectsManager.AddListener<OnEffectEvent>(OnEffect, EventContextType.Scene);
    }

    public void Dispose() => effectsManager.RemoveListener<OnEffectEvent>(OnEffect, EventContextType.Scene);

    public void SetCosts(IEnumerable<StaminaEventStat> costs)
    {
        foreach (var (stat, action) in costs)
            staminaStatByAction.Add(action, stat);
    }

    public void Begin(NetworkPlayer player, PlayerState state)
    {
        Player = player;
        SetLimits();
        player.PlayerHealth.SetHealth(state.HealthPercent * player.PlayerHealth.GetMaxHealth());
        player.PlayerStamina.SetStamina(state.StaminaPercent * player.PlayerStamina.GetMaxStamina());
    }

    public bool IsEnoughFor(StaminaAction action) =>
        Player!.PlayerStamina.GetStamina() - playerStatsManager.GetStatValue(staminaStatByAction[action]) > 0;

    public void UseFor(StaminaAction action, float deltaTime) =>
        Player!.ConsumeStamina(playerStatsManager.GetStatValue(staminaStatByAction[action]) * deltaTime);

    /// <summary>Called in each physics step, whether or not the player can move.</summary>
    public void DriveRegeneration()
    {
        // Equipment may change the limits at any time.
        if (Player.IsAlive() && HasNewLimits())
            SetLimits();
        healthRegen.ProceedOnFixedUpdate();
    }

    public void TellHealth()
    {
        var avatars = playersIdManager.GetAllPlayerInstances();
        for (var i = avatars.Count - 1; i >= 0; i--)
        {
            var avatar = avatars[i];
            if (!avatar.PlayerHealth.CheckAndResetHealthChanged(out var maxHp, out var hp))
                continue;
            var parameters = new PlayerHealthChangedEventParameters(avatar.NetworkObject.Controller, maxHp, hp);
            HealthEvents.RaiseEvent<PlayerHealthChangedEvent>(parameters);
            if (avatar == Player)
                HealthEvents.RaiseEvent<LocalPlayerHealthChangedEvent>(parameters);
        }
    }

    public void UpdateStamina()
    {
        var stamina = Player!.PlayerStamina;
        if (playerStatsManager.GetStatValue(PlayerStatType.StaminaRegenDelay) < clock.Time - Player.LastStaminaConsumeTime
            && stamina.GetStamina() != stamina.GetMaxStamina())
            stamina.ChangeStamina(playerStatsManager.GetStatValue(PlayerStatType.StaminaRegen) * clock.Delta);
        if (stamina.CheckAndResetStaminaChanged(out var most, out var now))
            StaminaEvents.RaiseEvent<LocalPlayerStaminaChangedEvent>(new(Player.NetworkObject.Controller, most, now));
    }

    /// <summary>Called once per regeneration period. The dead don't regenerate until they are spirits.</summary>
    private void RegenerateHealth()
    {
        if (!Player.IsAlive() || playerStatsManager.GetStatValue(PlayerStatType.HealthRegenDelay) >= clock.Time - Player.LastDamageTime)
            return;
        var health = Player.PlayerHealth;
        if (health.GetHealth() < health.GetMaxHealth() && (health.GetHealth() > 0 || Player.IsSpirit()))
            health.ChangeHealth(playerStatsManager.GetStatValue(PlayerStatType.HealthRegen));
    }

    private bool HasNewLimits() =>
        Player!.PlayerHealth.GetMaxHealth() != playerStatsManager.GetStatValue(PlayerStatType.MaxHealth)
        || Player.PlayerStamina.GetMaxStamina() != playerStatsManager.GetStatValue(PlayerStatType.MaxStamina);

    /// <summary>
    /// Takes over the maximum health and stamina from the stats. Values above them are reduced, as when the effect of a meal ends.
    /// </summary>
    private void SetLimits()
    {
        var (health, stamina) = (Player!.PlayerHealth, Player.PlayerStamina);
        health.SetMaxHealth(playerStatsManager.GetStatValue(PlayerStatType.MaxHealth));
        stamina.SetMaxStamina(playerStatsManager.GetStatValue(PlayerStatType.MaxStamina));
        health.ChangeHealth(0);
        stamina.ChangeStamina(0);
    }

    private void OnEffect(OnEffectEventParameters parameters)
    {
        if (!Player.IsAlive())
            return;
        if (parameters.Action == EffectAction.Ticked)
            ApplyPeriodicalDamage(parameters.Effect);
        // Not for a cancelled effect, which a second helping of the same meal starts again at once: the player would lose the health
        // above the limit in between. If the effect doesn't start again, the next physics step lowers the limits.
        else if (parameters.Action is EffectAction.Applied or EffectAction.Ended)
            SetLimits();
    }

    private void ApplyPeriodicalDamage(string effect)
    {
        foreach (var name in (effectsManager.GetEffectByName(effect)?.GetStatModifiers() ?? []).Select(row => row.StatModifier))
        {
            var modifier = databaseManager.GetInfo<PlayerStatModifierInfo>(name);
            if (modifier?.PlayerStatName != PlayerStatType.PeriodicalDamage)
                continue;
            // Unlike for other stats, a percentage of periodical damage is stored as a fraction.
            var amount = modifier.ModifierType == PlayerStatModifierType.Percent
                ? modifier.ModifierValue * Player!.PlayerHealth.GetMaxHealth()
                : modifier.ModifierValue;
            Player!.ApplyDamage(new DamageContainer { DamageAmount = amount });
        }
    }
}

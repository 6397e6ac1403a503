using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerManager;

[Singleton]
[PostResolveDependency(
    typeof(IInputManager), typeof(ICameraManager), typeof(IInventoryManager), typeof(ITerrainManager), typeof(IEffectsManager),
    typeof(IPlayerPropertiesManager), typeof(ILoadSceneManager), typeof(IPlayersIdManager), typeof(IPlayerStatsManager),
    typeof(IBuildingManager))]
public sealed class PlayerManager : Component, IPlayerManager, IPostResolved, IPlayerWeaponHandler
{
    public const string PlayerStatePreferenceKey = "PlayerState";
    private const string DeathCountPreferenceKey = "DeathCountPreferenceKey";

    /// <summary>Longest time in seconds for which a new guest's loading screen waits until he stands beside the host.</summary>
    private const float LongestArrival = 3;

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPlayerPropertiesManager playerPropertiesManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IMapManager mapManager = null!;
    [Inject] private readonly IColdManager coldManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private SavedPlayer saved = null!;
    private PlayerVitals vitals = null!;
    private PlayerPlacement placement = null!;
    private PlayerDresser dresser = null!;
    private ChosenLook look = null!;
    private PlayerJourney journey = null!;
    private GuestStay? stay;

    /// <summary>Whether the player was dead or a spirit when he last left the game. False once he is a spirit again.</summary>
    private bool wasDead;

    private NetworkPlayer? localPlayer;
    private PlayerInputHandler? inputHandler;
    private PlayerAttackHandler? attackHandler;
    private StandingRoom? room;
    private PlayerCollision? playerCollision;
    private SlowUpdateProc slowUpdate = null!;

    /// <summary>Name of the avatar's template.</summary>
    public string PlayerObjectResourceName { get; set; } = "Player";

    public IReadOnlyList<SceneObject> SpawnPositions { get; set; } = [];

    public IReadOnlyList<StaminaEventStat> StaminaEventStatList { get; set; } = [];

    public PlayerMovementConstants PlayerMovementConstants { get; set; } = new();

    public PlayerAttackConstants PlayerAttackConstants { get; set; } = new();

    /// <summary>Names of the layers on which a player can stand.</summary>
    public IReadOnlyList<string> GroundLayers { get; set; } = [GameLayers.Terrain];

    /// <summary>Depth below the ground, in metres, from which the player is put back onto it.</summary>
    public float FallingThroughGroundThreshold { get; set; } = 3;

    [SelectiveString("WeaponTypes")]
    public string FistWeaponId { get; set; } = "Items/Weapons/Fist";

    /// <summary>Maps the attack speed to the shortest gap between two attacks, in seconds.</summary>
    public Curve GapMinDurationCurve { get; set; } = new(new CurveKey(0, 0.1f));

    /// <summary>Maps the attack speed to the speed of the attack animation.</summary>
    public Curve AttackAnimationSpeedCurve { get; set; } = Curve.Linear((0.25f, 0.25f), (4, 4));

    public void PostResolved()
    {
        saved = new(preferenceManager);
        look = context.InjectDependenciesTo(new ChosenLook(saved.State.CustomizationState, saved.Save));
        var ground = Engine.Layers.Mask([.. GroundLayers]);
        vitals = context.InjectDependenciesTo(new PlayerVitals());
        vitals.SetCosts(StaminaEventStatList);
        placement = context.InjectDependenciesTo(new PlayerPlacement(saved.State, SpawnPositions, ground));
        dresser = context.InjectDependenciesTo(new PlayerDresser(FistWeaponId, OnHitEnemy));
        dresser.WeaponChanged += weapon => attackHandler?.SetWeaponInfo(weapon);
        journey = context.InjectDependenciesTo(new PlayerJourney(SpawnPositions[0].Transform.Position));
        stay = GuestStay.Begin(Engine.Rooms, new(preferenceManager));
        slowUpdate = new(UpdateSlowly, 1);
        Spawn(ground);
        playerPropertiesManager.AddListener<OnPlayerPropertiesUpdateEvent>(OnPlayerProperties, EventContextType.Scene);
    }

    public void AddListener<TA>(Action<PlayerHealthChangedEventParameters> action, EventContextType eventContextType)
        where TA : PlayerHealthChangedEvent => vitals.HealthEvents.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<PlayerHealthChangedEventParameters> action, EventContextType eventContextType)
        where TR : PlayerHealthChangedEvent => vitals?.HealthEvents.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<LocalPlayerStaminaChangedEventParameters> action, EventContextType eventContextType)
        where TA : LocalPlayerStaminaChangedEvent => vitals.StaminaEvents.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<LocalPlayerStaminaChangedEventParameters> action, EventContextType eventContextType)
        where TR : LocalPlayerStaminaChangedEvent => vitals?.StaminaEvents.RemoveListener<TR>(action, eventContextType);

    public IReadOnlyList<SceneObject> GetSpawnPositions() => SpawnPositions;

    public void RegisterNetworkPlayer(Component player)
    {
        if (player is not NetworkPlayer avatar)
            return;
        var owner = avatar.NetworkObject.Owner;
        // Every player may have only one avatar.
        if (playersIdManager.GetPlayerInstance(owner) is { } first && first != avatar)
        {
            avatar.SceneObject.Destroy();
            return;
        }
        // A player who comes back replaces his old avatar if it still exists. The user ids must match, so that nobody can replace another
        // player's avatar by claiming his player id.
        if (playersIdManager.GetPlayerInstance(avatar.PlayerId) is { } older && older != avatar
            && older.NetworkObject.Owner?.UserId == owner?.UserId)
        {
            if (older.IsMine)
                return;
            UnregisterNetworkPlayer(older);
            older.SceneObject.Destroy();
        }
        playersIdManager.RegisterPlayer(avatar);
        mapManager.RegisterPlayer(avatar);
        dresser.Dress(avatar);
        // Wait a second, as the host's current position arrives only after his avatar.
        if (stay is not null && avatar.NetworkObject.Controller == Engine.Rooms.Master)
            After(1, () => JoinHost(avatar));
    }

    public void UnregisterNetworkPlayer(Component player)
    {
        if (player is not NetworkPlayer avatar)
            return;
        playersIdManager.UnregisterPlayer(avatar);
        mapManager.UnregisterPlayer(avatar);
    }

    public Vector3 GetLocalPlayerPosition() => localPlayer.IsAlive() ? localPlayer.Transform.Position : Vector3.Zero;

    public Transform? GetLocalPlayerTransform() => localPlayer.IsAlive() ? localPlayer.Transform : null;

    public NetworkPlayer? GetLocalPlayer() => localPlayer.IsAlive() ? localPlayer : null;

    public void KillLocalPlayer()
    {
        if (!localPlayer.IsAlive() || localPlayer.IsDead())
            return;
        effectsManager.OnPlayerDeath();
        localPlayer.Die();
        saved.NoteDeath();
    }

    public void ResurrectLocalPlayer()
    {
        if (!localPlayer.IsAlive() || !localPlayer.IsSpirit())
            return;
        coldManager.ResetPlayerWarmness();
        localPlayer.Resurrect();
    }

    public bool IsEnoughStaminaForAction(StaminaAction action) => vitals.IsEnoughFor(action);

    public void UseStaminaForAction(StaminaAction action, float deltaTime) => vitals.UseFor(action, deltaTime);

    public void PlaceLocalPlayerOnRespawnPosition() => TeleportPlayer(placement.RespawnPoint());

    public void OnPlayerResurrect(NetworkPlayer player)
    {
        if (player == localPlayer)
        {
            PlaceLocalPlayerOnRespawnPosition();
            RefreshOtherPlayersCustomizations();
        }
        inventoryManager.GetPlayerEquippedItems(player.PlayerId, out var equipment);
        if (equipment is not null)
            dresser.ApplyEquipment(player, equipment.Values);
        dresser.RefreshLook(player);
    }

    public void TeleportPlayer(Vector3 position) => placement.Teleport(position, inputHandler!.IsTerrainLoaded(position));

    public void PlaceOnTerrain() => placement.PlaceOnTerrain();

    public bool IsInAttack() => inputHandler?.IsInAttack ?? false;

    public float GetMovementSpeed() => inputHandler?.MovementSpeed ?? 0;

    public void SetLocalPlayerLookDirection(Vector3 direction) => inputHandler?.SetExternalLookDirection(direction);

    public int GetSkinColor() => look.State.SkinColor;

    public string? GetHairColor() => look.State.HairColor;

    public string? GetFaceVegetationColor() => look.State.FaceVegetationColor;

    public List<string> GetCustomizations() => look.Worn;

    public void ApplyCustomization(string customization) => look.Apply(customization, localPlayer);

    public string? GetCustomizationInSlot(ModelSubmeshSlot slot) => GetCustomizations()
        .Find(customization => localPlayer?.PlayerClothes.GetCustomizationSlots(customization)?.Contains(slot) == true);

    public void RefreshCustomizations(NetworkPlayer? player = null)
    {
        if ((player ?? localPlayer) is { } avatar)
            dresser.RefreshLook(avatar);
    }

    public void RefreshOtherPlayersCustomizations()
    {
        foreach (var avatar in playersIdManager.GetAllPlayerInstances())
            if (!avatar.IsMine)
                dresser.RefreshLook(avatar);
    }

    public bool IsCustomizationUnlocked(string customization) => look.Owns(customization);

    public void UnlockCustomization(string customization) => look.Unlock(customization);

    public PlayerCollision? GetPlayerCollisionComponent() => playerCollision;

    public void IncrementDeathCount() => preferenceManager.SaveValue(DeathCountPreferenceKey, GetDeathCount() + 1);

    public int GetDeathCount() => preferenceManager.LoadValue(DeathCountPreferenceKey, 0);

    public void SetLastBed(string bedGuid, Vector3 pos) => saved.AddBed(bedGuid, pos);

    public Vector3 GetLastBedPos() => saved.LastBed;

    public void RemoveBedFromHistory(string bedGuid) => saved.RemoveBed(bedGuid);

    public void EnableWeaponTrigger(int comboNumber) =>
        localPlayer?.SceneObject.Get<AvatarCombat>()!.SetWeaponTriggerEnabled(true, comboNumber);

    public void DisableWeaponTrigger(int comboNumber) =>
        localPlayer?.SceneObject.Get<AvatarCombat>()!.SetWeaponTriggerEnabled(false, comboNumber);

    protected override void OnPhysicsStep()
    {
        if (vitals is null)
            return;
        vitals.DriveRegeneration();
        if (!localPlayer.IsAlive() || !localPlayer.IsMine)
            return;
        room!.Make();
        if (localPlayer.IsDead())
        {
            inputHandler!.FallOrLie();
            attackHandler!.LowerWeapon();
            return;
        }
        inputHandler!.PerformUpdate();
        SetAttackSpeed();
        attackHandler!.PerformUpdate();
        vitals.TellHealth();
        if (wasDead)
        {
            localPlayer.ReturnAsSpirit();
            // If he has left his tomb already, he keeps what he has got since then. He may have paid for it.
            if (!saved.State.IsSpirit)
                inventoryManager.DropTomb();
        }
        else if (localPlayer.PlayerHealth.GetHealth() == 0 && !localPlayer.IsSpirit())
            KillLocalPlayer();
        wasDead = false;
        vitals.UpdateStamina();
        slowUpdate.ProceedOnFixedUpdate();
        saved.Note(localPlayer, inputHandler.OnGround, isVisiting: stay is not null);
    }

    protected override void OnDestroyed()
    {
        if (vitals is null)
            return;
        saved.Save();
        preferenceManager.SaveSoon();
        playerPropertiesManager.RemoveListener<OnPlayerPropertiesUpdateEvent>(OnPlayerProperties, EventContextType.Scene);
        vitals.Dispose();
        placement.Dispose();
    }

    private void Spawn(int ground)
    {
        var (position, rotation) = stay switch
        {
            { Last: { } last } => (last.Position, last.Rotation),
            null when !saved.State.IsFreshState => (saved.State.Position, saved.State.Rotation),
            _ => (placement.SpawnPoint(), Quaternion.Identity),
        };
        var avatar = Engine.Rooms.Spawn(PlayerObjectResourceName, position, rotation, playersIdManager.GetLocalPlayerId().ToString());
        localPlayer = placement.Player = avatar.Get<NetworkPlayer>()!;
        wasDead = saved.State.HealthPercent == 0;
        vitals.Begin(localPlayer, saved.State);
        cameraManager.SetMode(CameraBehaviourNames.ThirdPersonCameraName, "Default");
        cameraManager.SetFollowTarget(localPlayer.Transform, false);
        // Players who come back look in the direction in which they left.
        cameraManager.ResetCameraToDefaultPosition();
        var looks = avatar.Get<AvatarLooks>()!;
        cameraManager.SetTransparencyAffectedMaterials([looks.MainMaterial, looks.SpiritMaterial]);
        avatar.Get<AvatarDefence>()!.Constants = PlayerMovementConstants;
        (localPlayer.GetRigidbody().UseGravity, localPlayer.GetRigidbody().IsKinematic) = (false, true);
        localPlayer.Animator.InPhysicsSteps = true;
        inputHandler = context.InjectDependenciesTo(new PlayerInputHandler(localPlayer, ground, PlayerMovementConstants));
        room = new(localPlayer, ground);
        attackHandler = context.InjectDependenciesTo(
            new PlayerAttackHandler(localPlayer, avatar.Get<AvatarCombat>()!, PlayerMovementConstants, PlayerAttackConstants, this));
        attackHandler.SetWeaponInfo(dresser.CurrentWeapon);
        playerCollision = context.InjectDependenciesTo(avatar.Get<PlayerCollision>()!);
        if (stay is not { Last: null })
            return;
        inputHandler.KeepsLoading = true;
        After(LongestArrival, () => inputHandler.KeepsLoading = false);
    }

    private void JoinHost(NetworkPlayer host)
    {
        if (!host.IsAlive() || !localPlayer.IsAlive())
            return;
        if (host.SceneObject.Get<PlayerPoseStreamView>() is { IsOutdated: true })
        {
            After(1, () => JoinHost(host));
            return;
        }
        if (stay!.WayTo(host, localPlayer.Transform.Position) is { } place)
            TeleportPlayer(place);
        inputHandler!.KeepsLoading = false;
    }

    private void UpdateSlowly()
    {
        journey.Note(localPlayer!.Transform.Position);
        stay?.Note(localPlayer.WakeUpPosition ?? localPlayer.Transform.Position, localPlayer.Transform.Rotation, Engine.Clock.UtcNow);
        if (!inputHandler!.OnGround && !localPlayer.IsSleeping && inputHandler.IsTerrainLoaded(localPlayer.Transform.Position))
            placement.CheckFall(FallingThroughGroundThreshold);
    }

    private void OnPlayerProperties(OnPlayerPropertiesUpdateEventParameters parameters)
    {
        if (playersIdManager.GetPlayerInstance(parameters.PlayerId) is { } avatar)
            dresser.OnPropertiesChanged(avatar, parameters.Properties);
    }

    private void SetAttackSpeed()
    {
        var speed = playerStatsManager.GetStatValue(PlayerStatType.AttackSpeed);
        attackHandler?.SetGapMinDuration(GapMinDurationCurve.At(speed));
        attackHandler?.SetAttackAnimationSpeed(AttackAnimationSpeedCurve.At(speed));
    }

    /// <summary>Called when the local player's weapon hits a target.</summary>
    private void OnHitEnemy(Hittable target)
    {
        if (!localPlayer.IsAlive() || !localPlayer.IsLiving || dresser.CurrentWeapon is not { } weapon)
            return;
        var damage = localPlayer.SceneObject.Get<Archery>()!.HitDamage ?? weapon.GetDamage();
        var critical = playerStatsManager.GetStatValue(PlayerStatType.CritChance) > Random.Shared.NextSingle();
        if (critical)
            damage = (int)(playerStatsManager.GetStatValue(PlayerStatType.CritDamage) * damage);
        cameraManager.DoHitEffect();
        target.Hit(new()
        {
            DamageAmount = damage,
            DamageDealer = playersIdManager.GetLocalPlayerId().ToString(),
            IsCritical = critical,
            LootMultiplier = playerStatsManager.GetStatValue(PlayerStatType.ResourcesMultiplier),
            IsHardHit = attackHandler!.CurrentComboNumber != 0,
        });
    }
}

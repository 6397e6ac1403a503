using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// A player's avatar in the room, as other services use it. The owner's copy is the local player; the copies on other machines follow it.
/// Separate components handle life and death, sleep, gestures, gathering, combat and looks.
/// </summary>
public sealed class NetworkPlayer : Component, ISubBean, IInRoomTarget
{
    public const int DefaultLayer = 0;
    public const int SpiritLayer = 7;

    /// <summary>Seconds from the player's death until he becomes a spirit.</summary>
    public const float DieMessageTime = 3.5f;

    private const string CrownSymbol = "♕ ";

    /// <summary>If the pace falls below this share of the previous one, the player counts as coming to a halt.</summary>
    private const float StoppingShare = 0.95f;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;

    private Animator animator = null!;
    private Body body = null!;
    private AvatarLife life = null!;
    private AvatarSleep sleep = null!;
    private AvatarGestures gestures = null!;
    private AvatarGathering gathering = null!;
    private AvatarCombat combat = null!;
    private AvatarDefence defence = null!;
    private AvatarLooks looks = null!;
    private WorldText? nicknameLabel;
    private float pace;

    public NetworkObject NetworkObject { get; private set; } = null!;

    /// <summary>The id of the player's installation, the same in every room.</summary>
    public Guid PlayerId { get; private set; }

    public bool IsSleeping => sleep.IsSleeping;

    /// <summary>Where the player will stand after sleeping or dreaming. Null while he is awake.</summary>
    public Vector3? WakeUpPosition => sleep.WakeUpPosition;

    /// <summary>
    /// Whether the player strokes, feeds or holds a pet. Also valid for the avatars of other players, as the pet's owner has to know.
    /// </summary>
    public bool PetCloseInteractActive => gestures.IsWithPet;

    /// <summary>Game time at which the player last took damage, in seconds.</summary>
    public double LastDamageTime { get; internal set; } = float.MinValue;

    /// <summary>
    /// Game time at which an attacker last hit the player, in seconds. Unlike <see cref="LastDamageTime"/>, poison and the like don't
    /// count.
    /// </summary>
    public double LastBlowTime { get; internal set; } = float.MinValue;

    public double LastStaminaConsumeTime { get; private set; } = float.MinValue;

    public PlayerHealth PlayerHealth { get; private set; } = null!;

    public PlayerStamina PlayerStamina { get; private set; } = null!;

    public PlayerClothesHelper PlayerClothes { get; private set; } = null!;

    /// <summary>The velocity with which the animation would move the body, in metres a second.</summary>
    public Vector3 CurrentAnimatorVelocity => animator.Velocity;

    public Animator Animator => animator;

    /// <summary>Whether this is the local player's avatar. An avatar that was handed over by another player doesn't count.</summary>
    public bool IsMine => NetworkObject is { IsMine: true, IsOfItsMaker: true };

    public bool IsCollecting => gathering.IsRunning;

    /// <inheritdoc cref="AvatarGathering.ApproachVelocity"/>
    public Vector3 ApproachVelocity => gathering.ApproachVelocity;

    /// <summary>Marks where a pet stands while the player strokes it.</summary>
    public SceneObject? PetInteractPivot { get; set; }

    /// <summary>Whether the player is neither dead nor a spirit.</summary>
    public bool IsLiving => !life.IsDead && !life.IsSpirit;

    public bool IsDead() => life.IsDead;

    /// <summary>Whether the player is fighting or still has his weapon raised after a fight.</summary>
    public bool IsCombatStance() => combat.IsCombatStance();

    public bool IsSpirit() => life.IsSpirit;

    /// <inheritdoc cref="AvatarLife.IsNoticed"/>
    public bool IsNoticed() => life.IsNoticed;

    public Body GetRigidbody() => body;

    public string GetNickname() => NetworkObject.Controller?.Nickname ?? "";

    public void SetFreezeHP(bool value) => PlayerHealth.SetFreeze(value);

    public void SetFreezeStamina(bool value) => PlayerStamina.SetFreeze(value);

    public void SetSpeed(float value) => animator.Speed = value;

    public void ApplyEffect(string effectName)
    {
        if (IsLiving)
            NetworkObject.Call(nameof(RPCApplyEffect), Receivers.All, effectName);
    }

    public void ApplyHealing(float amount)
    {
        if (IsLiving)
            PlayerHealth.ChangeHealth(amount);
    }

    public void ApplyDamage(DamageContainer damage) => defence.ApplyDamage(damage);

    public void ConsumeStamina(float value)
    {
        PlayerStamina.ChangeStamina(-value);
        LastStaminaConsumeTime = Engine.Clock.Time;
    }

    public void Emote(string animType) => gestures.Emote(animType);

    /// <inheritdoc cref="AvatarGestures.Emote(ClipSet?)"/>
    public void Emote(ClipSet? clips) => gestures.Emote(clips);

    public void PetCloseInteract(bool isDog) => gestures.TakePetPose(isDog ? 0 : 1);

    public void PetPickupInteract(bool isDog) => gestures.TakePetPose(isDog ? 2 : 3);

    public void PetFeedInteract(bool isDog) => gestures.TakePetPose(isDog ? 4 : 5);

    public void PetEndInteract() => gestures.EndPetPose();

    public void SetSleepingState(bool value, bool isT2Bed, Vector3 bedPos, Quaternion bedRot) =>
        sleep.SetSleepingState(value, isT2Bed, bedPos, bedRot);

    public void GoToNav() => sleep.GoToNav();

    public void Die() => life.Die();

    /// <inheritdoc cref="AvatarLife.ReturnAsSpirit"/>
    public void ReturnAsSpirit() => life.ReturnAsSpirit();

    public void Resurrect() => life.Resurrect();

    /// <summary>Gathers from a source, in steps. Moving or fighting interrupts the work.</summary>
    /// <param name="tool">Without a tool, the work is completed at once.</param>
    /// <param name="tickCallback">Called with the index of each step when the step begins, and with 0 when the work is interrupted.</param>
    public void BeginCollectState(
        Vector3 sourcePosition, ToolItemInfo? tool, int iterationCount, Action callback, Action<int>? tickCallback,
        Action? interruptCallback) =>
        gathering.Begin(sourcePosition, tool, iterationCount, callback, tickCallback, interruptCallback);

    public void InterruptCollectState() => gathering.Interrupt();

    /// <summary>
    /// Sets the pace of the walk animation: 0 stands, 1 runs, 1.5 sprints. Moving interrupts gathering and poses with a pet.
    /// </summary>
    public void ApplyMoveInputs(float forwardAmount, bool isDashing)
    {
        // A player who is coming to a halt may already begin to work or to greet. What is left of his pace would end an emote.
        var isStopping = forwardAmount < pace * StoppingShare;
        var isEmoting = animator.CurrentState(AvatarAnimation.BaseLayer).Tag == AvatarAnimation.EmoteState;
        animator.SetFloat(AvatarAnimation.Forward, isStopping && isEmoting ? 0 : forwardAmount);
        animator.SetBool(AvatarAnimation.Dash, isDashing);
        pace = forwardAmount;
        if (!isDashing && (forwardAmount <= 0.05f || isStopping))
            return;
        InterruptCollectState();
        PetEndInteract();
    }

    public void PhysicsActive(bool active)
    {
        if (SceneObject.Get<Collider>() is { } collider)
            collider.Enabled = active;
        if (!active)
            (body.Velocity, body.IsKinematic) = (default, true);
        else if (IsMine)
            body.IsKinematic = false;
    }

    /// <summary>Stops a run or a jump at once. A fall goes on.</summary>
    public void Halt() => body.Velocity = new(0, Math.Min(0, body.Velocity.Y), 0);

    public void ClothesVisible(bool visible) => PlayerClothes.SetClothesVisible(visible);

    /// <param name="forcedMaster">Whether the player has just become the host.</param>
    public void RefreshNicknameLabel(bool forcedMaster = false)
    {
        if (nicknameLabel is null)
            return;
        var local = playerManager.GetLocalPlayer();
        var ghost = IsSpirit() && local?.IsSpirit() != true;
        // After the room is left, IsMine is false even for the local player's avatar, so compare the objects as well.
        nicknameLabel.Enabled = !IsMine && local != this && !IsSleeping && !ghost;
        var isHost = forcedMaster || NetworkObject.Controller is { } player && player == Engine.Rooms.Master;
        nicknameLabel.Text = (isHost ? CrownSymbol : "") + GetNickname();
    }

    public void OnMasterSwitched(RoomPlayer master) => RefreshNicknameLabel(master == NetworkObject.Controller);

    protected override void OnCreated()
    {
        NetworkObject = SceneObject.Get<NetworkObject>()!;
        (animator, body) = (SceneObject.Get<Animator>()!, SceneObject.Get<Body>()!);
        (PlayerHealth, PlayerStamina) = (SceneObject.Get<PlayerHealth>()!, SceneObject.Get<PlayerStamina>()!);
        PlayerClothes = SceneObject.Get<PlayerClothesHelper>()!;
        nicknameLabel = SceneObject.GetBelow<WorldText>(inactiveToo: true);
        (life, sleep, gestures) = (SceneObject.Get<AvatarLife>()!, SceneObject.Get<AvatarSleep>()!, SceneObject.Get<AvatarGestures>()!);
        (gathering, looks) = (SceneObject.Get<AvatarGathering>()!, SceneObject.Get<AvatarLooks>()!);
        (combat, defence) = (SceneObject.Get<AvatarCombat>()!, SceneObject.Get<AvatarDefence>()!);
    }

    protected override void OnEnabled()
    {
        foreach (var part in new Component[] { this, life, sleep, gestures, gathering, combat, defence, looks })
            SceneContext.Instance.InjectDependenciesTo(part);
        if (NetworkObject.CreationData is [string id, ..] && Guid.TryParse(id, out var playerId))
            PlayerId = playerId;
        else
            Engine.Log.Error("NetworkPlayer: Instantiation data error", this);
        PlayerClothes.Init();
        looks.ClothesMaterial(spirit: false);
        playerManager.RegisterNetworkPlayer(this);
        Engine.Rooms.AddTarget(this);
        RefreshNicknameLabel();
        animator.Rebind();
    }

    protected override void OnDisabled()
    {
        playerManager?.UnregisterNetworkPlayer(this);
        Engine.Rooms.RemoveTarget(this);
    }

    internal void CountDeathCause(string? dealer) => life.CountDeathCause(dealer);

    [RemoteCall(SentBy.OwnerOrHost)]
    private void RPCApplyEffect(string effectName, CallInfo call)
    {
        if (IsMine && !defence.HasDodged(call))
            effectsManager.ApplyEffect(effectName);
    }
}

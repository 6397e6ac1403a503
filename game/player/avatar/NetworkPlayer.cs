using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.Kesh.Mission.SpiritManager;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// A player as everybody in the room sees him. The owner's copy is the local player; the others follow it. Gathering,
/// fighting and looks are done by the components beside it.
/// </summary>
public sealed class NetworkPlayer : Component, IPostInject, IInRoomTarget
{
    public const int DefaultLayer = 0;
    public const int SpiritLayer = 7;

    /// <summary>What is left of the pace from one step to the next while no key asks for more.</summary>
    private const float StoppingShare = 0.95f;

    /// <summary>Seconds from death to the spirit's first step.</summary>
    public const float DieMessageTime = 3.5f;

    private const string CrownSymbol = "♕ ";
    private const string StateProperty = "AvatarState";

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IBlackoutPanelView blackoutPanelView = null!;
    [Inject] private readonly ISpiritManager spiritManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private DeathCounter? deaths;
    private Animator animator = null!;
    private Body body = null!;
    private AvatarGathering gathering = null!;
    private AvatarCombat combat = null!;
    private AvatarLooks looks = null!;
    private WorldText? nicknameLabel;
    private bool isDead;
    private bool isSpirit;
    private bool isNavWalking;
    private float dieTime;
    private float pace;

    public NetworkObject NetworkObject { get; private set; } = null!;

    /// <summary>The id of the player's installation, the same in every room.</summary>
    public Guid PlayerId { get; private set; }

    public bool IsSleeping { get; private set; }

    /// <summary>Where who sleeps or dreams will stand; none for who is awake.</summary>
    public Vector3? WakeUpPosition { get; private set; }

    /// <summary>He strokes, feeds or holds a pet. True for copies too: its owner has to know.</summary>
    public bool PetCloseInteractActive
    {
        get
        {
            foreach (var pose in AvatarAnimation.PetPoses)
                if (animator.GetBool(pose))
                    return true;
            return false;
        }
    }

    /// <summary>Game times, from which health and stamina wait before they come back.</summary>
    public float LastDamageTime { get; internal set; } = float.MinValue;

    public float LastStaminaConsumeTime { get; private set; } = float.MinValue;

    public PlayerHealth PlayerHealth { get; private set; } = null!;

    public PlayerStamina PlayerStamina { get; private set; } = null!;

    public PlayerClothesHelper PlayerClothes { get; private set; } = null!;

    /// <summary>What the animation would move the body by, in metres a second.</summary>
    public Vector3 CurrentAnimatorVelocity => animator.Velocity;

    public Animator Animator => animator;

    /// <summary>Nobody can become another by being given his avatar.</summary>
    public bool IsMine => NetworkObject is { IsMine: true, IsOfItsMaker: true };

    public bool IsCollecting => gathering.IsRunning;

    /// <inheritdoc cref="AvatarGathering.StepUp"/>
    public Vector3 StepUp => gathering.StepUp;

    /// <summary>Where a pet stands while it is petted.</summary>
    public SceneObject? PetInteractPivot { get; set; }

    /// <summary>How the body lies in a bed of the first kind, and of the second.</summary>
    public ClipSet? SleepClipsT1 { get; set; }

    public ClipSet? SleepClipsT2 { get; set; }

    public bool IsDead() => isDead;

    /// <summary>His weapon is raised.</summary>
    public bool IsCombatStance() => combat.IsCombatStance();

    public bool IsSpirit() => isSpirit;

    public Body GetRigidbody() => body;

    public string GetNickname() => NetworkObject.Controller?.Nickname ?? "";

    public void PostInject() => deaths = context.InjectDependenciesTo(new DeathCounter());

    public void SetFreezeHP(bool value) => PlayerHealth.SetFreeze(value);

    public void SetFreezeStamina(bool value) => PlayerStamina.SetFreeze(value);

    public void SetSpeed(float value) => animator.Speed = value;

    public void ApplyEffect(string effectName)
    {
        if (!isDead && !isSpirit)
            NetworkObject.Call(nameof(RPCApplyEffect), Receivers.All, effectName);
    }

    public void ApplyHealing(float amount)
    {
        if (!isDead && !isSpirit)
            PlayerHealth.ChangeHealth(amount);
    }

    public void ApplyDamage(DamageContainer damage) => combat.ApplyDamage(damage);

    public void ConsumeStamina(float value)
    {
        PlayerStamina.ChangeStamina(-value);
        LastStaminaConsumeTime = Engine.Clock.Time;
    }

    public void Emote(string animType) => NetworkObject.Call(nameof(RPCEmote), Receivers.All, animType);

    /// <summary>Plays an emote on this screen alone.</summary>
    public void Emote(ClipSet? clips)
    {
        if (clips is null)
            return;
        animator.Clips = clips;
        animator.Rebind();
        animator.Play(AvatarAnimation.EmoteState);
    }

    public void PetCloseInteract(bool isDog) => TakePetPose(isDog ? 0 : 1);

    public void PetPickupInteract(bool isDog) => TakePetPose(isDog ? 2 : 3);

    public void PetFeedInteract(bool isDog) => TakePetPose(isDog ? 4 : 5);

    public void PetEndInteract()
    {
        foreach (var pose in AvatarAnimation.PetPoses)
            animator.SetBool(pose, false);
    }

    public void SetSleepingState(bool value, bool isT2Bed, Vector3 bedPos, Quaternion bedRot) =>
        NetworkObject.CallBuffered(nameof(SetSleepingState_RPC), Receivers.All, value, isT2Bed, bedPos, bedRot);

    public void GoToNav() => NetworkObject.CallBuffered(nameof(RPCGoToNav), Receivers.All);

    public void Die() => NetworkObject.Call(nameof(RPCDie), Receivers.All);

    public void Resurrect() => NetworkObject.Call(nameof(RPCResurrect), Receivers.All);

    /// <summary>Gathers from a source, one step after the other. Moving or fighting interrupts it.</summary>
    /// <param name="tool">None completes it at once.</param>
    /// <param name="tickCallback">Told the number of each step as it begins.</param>
    public void BeginCollectState(
        Vector3 sourcePosition, ToolItemInfo? tool, int iterationCount, Action callback, Action<int>? tickCallback, Action? interruptCallback) =>
        gathering.Begin(sourcePosition, tool, iterationCount, callback, tickCallback, interruptCallback);

    public void InterruptCollectState() => gathering.Interrupt();

    /// <summary>How fast the legs go: 0 stands, 1 runs, 1.5 sprints.</summary>
    public void ApplyMoveInputs(float forwardAmount, bool isDashing)
    {
        animator.SetFloat(AvatarAnimation.Forward, forwardAmount);
        animator.SetBool(AvatarAnimation.Dash, isDashing);
        // Who is coming to a halt may begin to work already.
        var isStopping = forwardAmount < pace * StoppingShare;
        pace = forwardAmount;
        if (forwardAmount <= 0.05f || isStopping)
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

    public void ClothesVisible(bool visible) => PlayerClothes.SetClothesVisible(visible);

    /// <param name="forcedMaster">The player has just become host.</param>
    public void RefreshNicknameLabel(bool forcedMaster = false)
    {
        if (nicknameLabel is null)
            return;
        var ghost = isSpirit && playerManager.GetLocalPlayer() is not { isSpirit: true };
        nicknameLabel.Enabled = !IsMine && !IsSleeping && !ghost;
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
        (gathering, combat, looks) = (SceneObject.Get<AvatarGathering>()!, SceneObject.Get<AvatarCombat>()!, SceneObject.Get<AvatarLooks>()!);
    }

    protected override void OnEnabled()
    {
        foreach (var part in new Component[] { this, gathering, combat, looks })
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

    /// <summary>Calls from before this player came are replayed first: what holds now comes after them.</summary>
    protected override void OnStart() => CatchUp();

    protected override void OnDisabled()
    {
        playerManager?.UnregisterNetworkPlayer(this);
        Engine.Rooms.RemoveTarget(this);
    }

    protected override void OnPhysicsStep()
    {
        if (!isDead || Engine.Clock.Time - dieTime <= DieMessageTime)
            return;
        SetSpirit(true);
        isDead = false;
        animator.Rebind();
        if (!IsMine)
            return;
        deaths?.Count();
        inventoryManager.DropTomb();
        inventoryManager.SetupCurrentWeapon();
    }

    internal void CountDeathCause(string? dealer) => deaths?.CountCause(dealer);

    [RemoteCall(SentBy.Owner)]
    private void RPCDie()
    {
        isDead = true;
        PlayerHealth.SetHealth(0);
        animator.SetTrigger(AvatarAnimation.Die);
        dieTime = Engine.Clock.Time;
        body.Velocity = new(0, Math.Min(0, body.Velocity.Y), 0);
        if (!IsMine)
            return;
        Publish(AvatarState.Dead);
        InterruptCollectState();
        playerManager.IncrementDeathCount();
        blackoutPanelView.MakeScreenDark(DieMessageTime, "YOU DIED", 0.1f);
        commonGameUIController.OnPlayerDeath();
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCResurrect()
    {
        isDead = false;
        SetSpirit(false);
        PlayerHealth.SetHealth(PlayerHealth.GetMaxHealth());
        animator.Rebind();
        playerManager.OnPlayerResurrect(this);
    }

    [RemoteCall(SentBy.Anyone)]
    private void RPCApplyEffect(string effectName)
    {
        if (IsMine)
            effectsManager.ApplyEffect(effectName);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCEmote(string animType)
    {
        if (databaseManager.ContainsInfo(animType) && databaseManager.GetInfo(animType) is ISocialAnim emote)
            Emote(emote.GetOverrideAnim());
    }

    [RemoteCall(SentBy.Owner)]
    private void SetSleepingState_RPC(bool value, bool isT2Bed, Vector3 bedPos, Quaternion bedRot)
    {
        IsSleeping = value;
        RefreshNicknameLabel();
        if (WakeUpPosition is { } place && !value)
        {
            Transform.Position = place;
            WakeUpPosition = null;
        }
        animator.Clips = null;
        animator.Rebind();
        if (isDead)
            animator.SetTrigger(AvatarAnimation.Die);
        if (isNavWalking)
            SetSpirit(false);
        isNavWalking = false;
        PhysicsActive(!value);
        playerManager.RefreshCustomizations(this);
        playerManager.RefreshOtherPlayersCustomizations();
        if (value)
        {
            WakeUpPosition = Transform.Position;
            Transform.SetPose(bedPos, bedRot);
            AvatarAnimation.ResetSwitches(animator);
            animator.Clips = isT2Bed ? SleepClipsT2 : SleepClipsT1;
        }
        else if (IsMine)
            inventoryManager.SetupCurrentWeapon();
        animator.SetBool(AvatarAnimation.Sleep, value);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCGoToNav()
    {
        SetSpirit(true);
        animator.Rebind();
        isNavWalking = true;
        if (IsMine)
            WakeUpPosition = Transform.Position;
    }

    /// <summary>Steps over into the spirit world, or back. Who is there is seen only by others who are.</summary>
    private void SetSpirit(bool value)
    {
        isSpirit = value;
        animator.Rebind();
        SceneObject.Layer = value ? SpiritLayer : DefaultLayer;
        if (IsMine)
        {
            Publish(value ? AvatarState.Spirit : AvatarState.Living);
            spiritManager.SetActive(value ? WorldType.Spirit : WorldType.Real);
            foreach (var other in playersIdManager.GetAllPlayerInstances().ToArray())
                if (!other.IsMine)
                    other.ShowAsSeen();
        }
        ShowAsSeen();
    }

    private void ShowAsSeen()
    {
        RefreshNicknameLabel();
        if (!IsSleeping)
            ClothesVisible(!isSpirit || IsMine || playerManager.GetLocalPlayer() is { isSpirit: true });
        looks.ClothesMaterial(isSpirit);
    }

    /// <summary>Deaths and resurrections from before this player came were never heard here.</summary>
    private void CatchUp()
    {
        if (IsMine || NetworkObject.Controller is not { } player || !player.Properties.TryGetValue(StateProperty, out var state))
            return;
        if (state is (int)AvatarState.Spirit)
            SetSpirit(true);
        else if (state is (int)AvatarState.Dead)
        {
            isDead = true;
            dieTime = Engine.Clock.Time;
            animator.SetTrigger(AvatarAnimation.Die);
        }
    }

    private void Publish(AvatarState state) =>
        Engine.Rooms.SetPlayer(Engine.Rooms.LocalPlayer.ActorNumber, [new(StateProperty, (int)state)]);

    private void TakePetPose(int pose)
    {
        AvatarAnimation.ResetSwitches(animator);
        animator.SetBool(AvatarAnimation.PetPoses[pose], true);
    }
}

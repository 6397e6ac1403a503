using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Plays an avatar's attacks, and applies the damage that the local player receives.</summary>
public sealed class AvatarCombat : Component, IPostInject, IRPCDamageReceiver
{
    /// <summary>Height above the feet at which a damage number appears, in metres.</summary>
    private const float NumberHeight = 2;

    /// <summary>Share of the full health above which a damage number is shown as critical.</summary>
    private const float HeavyWound = 0.2f;

    /// <summary>Seconds after a hit for which the camera stays in its fighting position.</summary>
    private const float FightCameraSeconds = 5;

    private static readonly Color damageColour = Color.Hex("FF6B52");

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;

    private NetworkPlayer player = null!;
    private IFightLook? look;
    private HeldWeapons weapons = null!;
    private RemoteCombat remote = null!;
    private AttackState state = AttackState.None;
    private bool isBlocking;
    private double blockStartTime;
    private float attackLayerWeight;
    private float attackLayerSpeed;
    private float shieldLayerWeight;
    private float shieldLayerSpeed;

    public PlayerMovementConstants Constants { get; set; } = new();

    /// <summary>What the avatar's right hand holds; null or fists if it is empty.</summary>
    public WeaponInfo? RightHandItem => weapons.Weapon;

    /// <summary>The shield or the arrows in the avatar's left hand, or null.</summary>
    public WeaponInfo? LeftHandItem => weapons.Shield;

    public void PostInject() => context.InjectDependenciesTo(weapons);

    public bool IsCombatStance() => state.IsAttacking || state.IsAttackWaiting || state.IsCombatIdle;

    /// <summary>Plays the animation that the attack handler wants. Called in each physics step of the local player.</summary>
    public void ApplyAttackInput(AttackState wanted)
    {
        var (animator, step) = (player.Animator, Engine.Clock.Delta);
        attackLayerWeight = Maths.SmoothDamp(
            attackLayerWeight, wanted.IsAttacking || wanted.IsAttackWaiting ? 1 : 0, ref attackLayerSpeed, 0.1f, step);
        shieldLayerWeight = Maths.SmoothDamp(shieldLayerWeight, isBlocking ? 1 : 0, ref shieldLayerSpeed, Constants.BlockSmoothTime, step);
        if (wanted.AttackHash != -1 && wanted.AttackHash != state.AttackHash)
        {
            animator.CrossFade(wanted.AttackHash, 0.1f, AvatarAnimation.AttackLayer);
            player.NetworkObject.Call(nameof(RPCPerformAttack), Receivers.Others, wanted.AttackHash, wanted.ComboNumber);
        }
        state = wanted;
        ShowState();
        ShowOpponent();
        if (Engine.Clock.UnscaledTime - blockStartTime > Constants.BlockAnimationDuration)
            isBlocking = false;
        if (wanted.IsAttacking || wanted.IsCombatIdle)
            player.InterruptCollectState();
        // A player's own pet gets up when he strikes, but that of a friend doesn't.
        if (wanted.IsAttacking)
            player.PetEndInteract();
    }

    public void SetWeaponTriggerEnabled(bool isEnabled, int comboNumber) => weapons.SetActive(isEnabled, comboNumber);

    /// <summary>Called by the animator when an attack begins.</summary>
    public void AttackBegin(int comboNumber)
    {
        if (!player.IsMine)
            remote.ShowTrail(comboNumber);
    }

    public void AttackEnd(int comboNumber) => weapons.HideTrails();

    /// <summary>Reports that something shot from the weapon, such as an arrow, has hit a target.</summary>
    public void Touch(Hittable target) => weapons.Touch(target);

    public void ApplyDamage(DamageContainer damage)
    {
        if (!player.IsLiving)
            return;
        player.NetworkObject.Call(nameof(RPCApplyDamage), Receivers.All, damage);
        player.LastDamageTime = Engine.Clock.Time;
    }

    void IRPCDamageReceiver.RPCApplyDamage(DamageContainer damage) =>
        RPCApplyDamage(damage, new(Engine.Rooms.LocalPlayer.ActorNumber, Engine.Rooms.IsMaster));

    [RemoteCall(SentBy.OwnerOrHost)]
    public void RPCApplyDamage(DamageContainer damage, CallInfo call)
    {
        if (!float.IsFinite(damage.DamageAmount) || !Maths.IsFinite(damage.DamageDealerPosition))
            return;
        if (!player.IsMine)
        {
            remote.Strike(damage.DamageDealerPosition);
            return;
        }
        // A player who joins friends in a fight can't defend himself until he sees the world.
        if (HasDodged(call) || loadingUIController.IsOpen())
            return;
        var wasAlive = player.IsLiving;
        var amount = Math.Max(damage.DamageAmount, 0);
        if (IsBlocked(damage.DamageDealerPosition))
        {
            amount = Math.Max(amount - playerStatsManager.GetStatValue(PlayerStatType.BlockAmount), 0);
            (shieldLayerWeight, shieldLayerSpeed, isBlocking) = (1, 0, true);
            blockStartTime = Engine.Clock.UnscaledTime;
            look?.ShowBlock(damage.DamageDealerPosition);
        }
        amount *= playerStatsManager.GetStatValue(PlayerStatType.Defense);
        player.PlayerHealth.ChangeHealth(-amount);
        if (wasAlive && amount > 0)
            ShowWound(amount, damage);
        player.LastDamageTime = Engine.Clock.Time;
        if (damage.DamageDealerPosition != default)
            player.LastBlowTime = Engine.Clock.Time;
        if (wasAlive && player.PlayerHealth.GetHealth() == 0)
            player.CountDeathCause(damage.DamageDealer);
    }

    /// <summary>Puts the weapons into the avatar's hands and returns the previous ones to the pool.</summary>
    /// <param name="onHitEnemy">For the local player: called with each target that the right hand's weapon hits.</param>
    public void PlaceWeaponToHand(IReadOnlyList<string> weaponEquipment, out PlayerWeapon? playerWeapon, Action<Hittable>? onHitEnemy) =>
        playerWeapon = weapons.Replace(weaponEquipment, onHitEnemy);

    public void PlaceObjectToHand(SceneObject held, EquipmentSlot hand) => weapons.Place(held, hand);

    /// <summary>
    /// Whether the local player has dodged what the host does to him. That is always the blow of a boss: the host sees distant players
    /// late, and strikes where they stood before.
    /// </summary>
    internal bool HasDodged(CallInfo call) =>
        call.Sender != Engine.Rooms.LocalPlayer.ActorNumber && bossManager.IsOutOfReach(Transform.Position);

    protected override void OnCreated()
    {
        (player, look) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<IFightLook>());
        weapons = new(player);
        remote = new(player, weapons, look);
    }

    protected override void OnUpdate()
    {
        if (player.IsMine)
            weapons.RestoreClips();
        else
            remote.Update();
    }

    protected override void OnDestroyed() => weapons.Return();

    [RemoteCall(SentBy.Owner)]
    private void RPCPerformAttack(int rpcAttackHash, int comboNumber) => remote.Attack(rpcAttackHash);

    private void ShowState()
    {
        var animator = player.Animator;
        animator.SetLayerWeight(AvatarAnimation.AttackLayer, attackLayerWeight);
        animator.SetLayerWeight(AvatarAnimation.ShieldLayer, shieldLayerWeight);
        animator.SetBool(AvatarAnimation.Attack, state.IsAttacking);
        animator.SetBool(AvatarAnimation.FightState, state.IsCombatIdle);
        animator.SetBool(AvatarAnimation.AttackWaiting, state.IsAttackWaiting);
        animator.SetBool(AvatarAnimation.Block, isBlocking);
    }

    /// <summary>
    /// Switches to the fighting camera while the player fights, and back afterwards. Any other camera setting is left alone.
    /// </summary>
    private void ShowOpponent()
    {
        var (calm, wary) = (ThirdPersonCameraConfigType.Default, ThirdPersonCameraConfigType.Aim);
        var (from, to) = IsCombatStance() || Engine.Clock.Time - player.LastBlowTime < FightCameraSeconds ? (calm, wary) : (wary, calm);
        if (cameraManager.GetCurrentMode()?.GetCurrentConfig() == from)
            cameraManager.SetConfig(to);
    }

    private void ShowWound(float amount, in DamageContainer damage)
    {
        look?.ShowHit(damage.DamageDealerPosition);
        if (!player.PlayerHealth.IsFrozen && MathF.Round(amount) is >= 1 and var points)
            announcementsManager.ShowDamageAnnouncement(points.ToString(CultureInfo.InvariantCulture), damageColour,
                cameraManager.WorldToScreenPoint(Transform.Position + Vector3.UnitY * NumberHeight),
                isCritical: amount > player.PlayerHealth.GetMaxHealth() * HeavyWound);
    }

    private bool IsBlocked(Vector3 dealerPosition)
    {
        if (dealerPosition == Vector3.Zero || state.IsAttacking)
            return false;
        var towards = Vector3.Dot(Maths.Normal(dealerPosition - Transform.Position), Transform.Forward);
        return towards > playerStatsManager.GetStatValue(PlayerStatType.BlockSectorDotFactor)
            && player.PlayerStamina.GetStamina() > playerStatsManager.GetStatValue(PlayerStatType.BlockStaminaCost)
            && playerStatsManager.GetStatValue(PlayerStatType.BlockChance) > Random.Shared.NextSingle() * 100;
    }
}

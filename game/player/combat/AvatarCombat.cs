using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Handles an avatar's weapons, attacks, blocks and received damage.</summary>
public sealed class AvatarCombat : Component, ISubBean, IRPCDamageReceiver
{
    /// <summary>Seconds after the start of another player's attack at which the trails of his weapon are hidden.</summary>
    private const float TrailTime = 1;

    /// <summary>Height above the feet at which a damage number appears, in metres.</summary>
    private const float NumberHeight = 2;

    /// <summary>Share of the full health above which a damage number is shown as critical.</summary>
    private const float HeavyWound = 0.2f;

    /// <summary>Seconds after a hit for which the camera stays in its fighting position.</summary>
    private const float FightCameraSeconds = 5;

    /// <summary>Seconds within which another player's game tells what a blow has done to him.</summary>
    private const float BlowSeconds = 1;

    private static readonly Color damageColour = Color.Hex("FF6B52");

    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly SceneObject?[] trails = new SceneObject?[3];
    private NetworkPlayer player = null!;
    private IFightLook? look;
    private PlayerWeapon? currentWeaponObject;
    private PlayerWeapon? currentShieldObject;
    private ClipSet? weaponClips;
    private AttackState state = AttackState.None;
    private bool isBlocking;
    private double blockStartTime;
    private float attackLayerWeight;
    private float attackLayerSpeed;
    private float shieldLayerWeight;
    private float shieldLayerSpeed;
    private double otherAvatarLastAttackTime = float.MinValue;

    /// <summary>
    /// Where the dealer of the last blow against another player stood, and when it came. Null as soon as its effect has been shown.
    /// </summary>
    private (Vector3 From, double Time)? blow;
    private float shownHealth;

    public PlayerMovementConstants Constants { get; set; } = new();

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
    }

    public void SetWeaponTriggerEnabled(bool isEnabled, int comboNumber)
    {
        if (!currentWeaponObject.IsAlive())
            return;
        currentWeaponObject.SetWeaponActive(isEnabled);
        trails[comboNumber]?.SetActive(isEnabled);
    }

    /// <summary>Called by the animator when an attack begins.</summary>
    public void AttackBegin(int comboNumber)
    {
        if (player.IsMine)
            return;
        otherAvatarLastAttackTime = Engine.Clock.Time;
        trails[comboNumber]?.SetActive(true);
    }

    /// <summary>Reports that something shot from the weapon, such as an arrow, has hit a target.</summary>
    public void Touch(Hittable target) => currentWeaponObject?.Touch(target);

    public void AttackEnd(int comboNumber) => HideTrails();

    public void ApplyDamage(DamageContainer damage)
    {
        if (player.IsDead() || player.IsSpirit())
            return;
        player.NetworkObject.Call(nameof(RPCApplyDamage), Receivers.All, damage);
        player.LastDamageTime = Engine.Clock.Time;
    }

    [RemoteCall(SentBy.OwnerOrHost)]
    public void RPCApplyDamage(DamageContainer damage)
    {
        if (!float.IsFinite(damage.DamageAmount) || !Maths.IsFinite(damage.DamageDealerPosition))
            return;
        if (!player.IsMine)
        {
            blow = (damage.DamageDealerPosition, Engine.Clock.Time);
            return;
        }
        var wasAlive = !player.IsDead() && !player.IsSpirit();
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
    public void PlaceWeaponToHand(IReadOnlyList<string> weaponEquipment, out PlayerWeapon? playerWeapon, Action<Hittable>? onHitEnemy)
    {
        playerWeapon = null;
        poolManager.ReturnToPool(currentWeaponObject);
        poolManager.ReturnToPool(currentShieldObject);
        (currentWeaponObject, currentShieldObject) = (null, null);
        if (weaponEquipment.Count > 3)
            Engine.Log.Warning("More than 3 weapons equipped", this);
        foreach (var tag in weaponEquipment)
        {
            if (!databaseManager.ContainsInfo(tag) || databaseManager.GetInfo(tag) is not WeaponInfo info)
                continue;
            var taken = Take(info);
            if (info.GetSlotType() == EquipmentSlot.LeftHand)
            {
                currentShieldObject = taken;
                continue;
            }
            taken?.Init(onHitEnemy);
            currentWeaponObject = playerWeapon = taken;
            weaponClips = info.Animations;
            player.Animator.FadeTo(weaponClips, AvatarAnimation.ClipFade, restarts: false);
            PlaceTrails(info);
        }
    }

    public void PlaceObjectToHand(SceneObject held, EquipmentSlot hand)
    {
        var clothes = player.PlayerClothes;
        held.SetParent(hand == EquipmentSlot.LeftHand ? clothes.LeftHand : clothes.RightHand, keepWorldPose: false);
        PutAtOrigin(held);
        // An object from the pool may still be hidden or have another material: take over both from its holder.
        var body = SceneObject.Get<PuppetRenderer>()!;
        foreach (var renderer in held.AllBelow<MeshRenderer>(inactiveToo: true))
            (renderer.Material, renderer.Enabled, renderer.DissolvesAtEye) = (body.Material, body.Enabled, !player.IsMine);
    }

    protected override void OnCreated() => (player, look) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<IFightLook>());

    protected override void OnUpdate()
    {
        if (player.IsMine)
        {
            HoldWeapon();
            return;
        }
        ShowBlow();
        var strikes = Engine.Clock.Time - otherAvatarLastAttackTime <= TrailTime;
        if (!strikes)
            HideTrails();
        attackLayerWeight = Maths.MoveTowards(attackLayerWeight, strikes ? 1 : 0, Engine.Clock.Delta * 8);
        player.Animator.SetLayerWeight(AvatarAnimation.AttackLayer, attackLayerWeight);
    }

    protected override void OnDestroyed()
    {
        poolManager?.ReturnToPool(currentWeaponObject);
        poolManager?.ReturnToPool(currentShieldObject);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCPerformAttack(int rpcAttackHash, int comboNumber)
    {
        otherAvatarLastAttackTime = Engine.Clock.Time;
        player.Animator.CrossFade(rpcAttackHash, 0.2f, AvatarAnimation.AttackLayer);
    }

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

    /// <summary>Gives the animator back the weapon's clips after an emote, gathering or sleep, which bring clips of their own.</summary>
    private void HoldWeapon()
    {
        var animator = player.Animator;
        if (animator.Clips != weaponClips
            && !animator.IsFading()
            && !animator.GetBool(AvatarAnimation.Collect)
            && !animator.GetBool(AvatarAnimation.Sleep)
            && animator.CurrentState().Tag is not (AvatarAnimation.CollectTag or AvatarAnimation.EmoteState or AvatarAnimation.SleepTag))
            animator.FadeTo(weaponClips, AvatarAnimation.ClipFade, restarts: false);
    }

    private void ShowWound(float amount, in DamageContainer damage)
    {
        look?.ShowHit(damage.DamageDealerPosition);
        if (!player.PlayerHealth.IsFrozen && MathF.Round(amount) is >= 1 and var points)
            announcementsManager.ShowDamageAnnouncement(points.ToString(CultureInfo.InvariantCulture), damageColour,
                cameraManager.WorldToScreenPoint(Transform.Position + Vector3.UnitY * NumberHeight),
                isCritical: amount > player.PlayerHealth.GetMaxHealth() * HeavyWound);
    }

    /// <summary>
    /// Shows what a blow has done to another player. Only his own game knows whether he has blocked it, and sends his pose and health.
    /// </summary>
    private void ShowBlow()
    {
        var (health, blocks) = (player.PlayerHealth.GetHealth(), player.Animator.GetBool(AvatarAnimation.Block));
        var (isHurt, hasBlocked) = (health < shownHealth, blocks && !isBlocking);
        (shownHealth, isBlocking) = (health, blocks);
        // A blow may have no effect. If a meal wears off later and lowers the health, that must not look like the blow.
        if (blow is not var (from, time) || Engine.Clock.Time - time > BlowSeconds || !(isHurt || hasBlocked))
            return;
        blow = null;
        if (hasBlocked)
            look?.ShowBlock(from);
        if (isHurt)
            look?.ShowHit(from);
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

    private PlayerWeapon? Take(WeaponInfo info)
    {
        if (!Engine.Templates.TryFind(info.Prefab, out var template))
            return null;
        var held = poolManager.GetFromPool(template);
        PlaceObjectToHand(held, info.GetSlotType());
        return held.Get<PlayerWeapon>();
    }

    private void PlaceTrails(WeaponInfo info)
    {
        string[] templates = [info.FirstAttackPS, info.SecondAttackPS, info.ThirdAttackPS];
        for (var i = 0; i < trails.Length; i++)
        {
            poolManager.ReturnToPool(trails[i]);
            trails[i] = null;
            if (!Engine.Templates.TryFind(templates[i], out var template))
                continue;
            var trail = poolManager.GetFromPool(template);
            trail.SetParent(SceneObject, keepWorldPose: false);
            PutAtOrigin(trail);
            trail.SetActive(false);
            trails[i] = trail;
        }
    }

    private void HideTrails()
    {
        foreach (var trail in trails)
            trail?.SetActive(false);
    }

    private static void PutAtOrigin(SceneObject placed)
    {
        var transform = placed.Transform;
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
    }
}

using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Applies the damage that the local player receives, less what he dodges or blocks. Shows what blows do to others.</summary>
public sealed class AvatarDefence : Component, ISubBean, IRPCDamageReceiver
{
    /// <summary>Height above the feet at which a damage number appears, in metres.</summary>
    private const float NumberHeight = 2;

    /// <summary>Share of the full health above which a damage number is shown as critical.</summary>
    private const float HeavyWound = 0.2f;

    private static readonly Color damageColour = Color.Hex("FF6B52");

    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;

    private NetworkPlayer player = null!;
    private IFightLook? look;
    private RemoteBlows remote = null!;
    private bool isAttacking;
    private bool isBlocking;
    private double blockStartTime;
    private float shieldLayerWeight;
    private float shieldLayerSpeed;

    public PlayerMovementConstants Constants { get; set; } = new();

    /// <summary>Raises the shield of the local player while he blocks. Called in each physics step.</summary>
    /// <param name="attacks">Whether the player attacks, and therefore can't block.</param>
    public void ShowShield(bool attacks)
    {
        isAttacking = attacks;
        shieldLayerWeight = Maths.SmoothDamp(
            shieldLayerWeight, isBlocking ? 1 : 0, ref shieldLayerSpeed, Constants.BlockSmoothTime, Engine.Clock.Delta);
        player.Animator.SetLayerWeight(AvatarAnimation.ShieldLayer, shieldLayerWeight);
        player.Animator.SetBool(AvatarAnimation.Block, isBlocking);
        if (Engine.Clock.UnscaledTime - blockStartTime > Constants.BlockAnimationDuration)
            isBlocking = false;
    }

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

    /// <summary>
    /// Whether the local player has dodged what the host does to him. That is always the blow of a boss: the host sees distant players
    /// late, and strikes where they stood before.
    /// </summary>
    internal bool HasDodged(CallInfo call) =>
        call.Sender != Engine.Rooms.LocalPlayer.ActorNumber && bossManager.IsOutOfReach(Transform.Position);

    protected override void OnCreated()
    {
        (player, look) = (SceneObject.Get<NetworkPlayer>()!, SceneObject.Get<IFightLook>());
        remote = new(player, look);
    }

    protected override void OnUpdate()
    {
        if (!player.IsMine)
            remote.Update();
    }

    private bool IsBlocked(Vector3 dealerPosition)
    {
        if (dealerPosition == Vector3.Zero || isAttacking)
            return false;
        var towards = Vector3.Dot(Maths.Normal(dealerPosition - Transform.Position), Transform.Forward);
        return towards > playerStatsManager.GetStatValue(PlayerStatType.BlockSectorDotFactor)
            && player.PlayerStamina.GetStamina() > playerStatsManager.GetStatValue(PlayerStatType.BlockStaminaCost)
            && playerStatsManager.GetStatValue(PlayerStatType.BlockChance) > Random.Shared.NextSingle() * 100;
    }

    private void ShowWound(float amount, in DamageContainer damage)
    {
        look?.ShowHit(damage.DamageDealerPosition);
        if (!player.PlayerHealth.IsFrozen && MathF.Round(amount) is >= 1 and var points)
            announcementsManager.ShowDamageAnnouncement(points.ToString(CultureInfo.InvariantCulture), damageColour,
                cameraManager.WorldToScreenPoint(Transform.Position + Vector3.UnitY * NumberHeight),
                isCritical: amount > player.PlayerHealth.GetMaxHealth() * HeavyWound);
    }
}

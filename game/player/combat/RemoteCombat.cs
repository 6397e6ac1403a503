using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Shows another player's attacks, and what blows have done to him. Only his own game knows whether he has blocked a blow, and sends his
/// pose and health.
/// </summary>
internal sealed class RemoteCombat(NetworkPlayer player, HeldWeapons weapons, IFightLook? look)
{
    /// <summary>Seconds after the start of an attack at which the trails of the weapon are hidden.</summary>
    private const float TrailTime = 1;

    /// <summary>Seconds within which the player's game tells what a blow has done to him.</summary>
    private const float BlowSeconds = 1;

    private readonly GameClock clock = player.Engine.Clock;
    private double attackTime = float.MinValue;
    private float attackLayerWeight;

    /// <summary>Where the dealer of the last blow stood, and when it came. Null as soon as its effect has been shown.</summary>
    private (Vector3 From, double Time)? blow;
    private float shownHealth;
    private bool isBlocking;

    public void Attack(int attackHash)
    {
        attackTime = clock.Time;
        player.Animator.CrossFade(attackHash, 0.2f, AvatarAnimation.AttackLayer);
    }

    /// <summary>Called when the animation of an attack begins.</summary>
    /// <param name="attack">Index of the attack in its combo.</param>
    public void ShowTrail(int attack)
    {
        attackTime = clock.Time;
        weapons.ShowTrail(attack);
    }

    public void Strike(Vector3 from) => blow = (from, clock.Time);

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        ShowBlow();
        var strikes = clock.Time - attackTime <= TrailTime;
        if (!strikes)
            weapons.HideTrails();
        // After a blow, the player keeps his weapon raised for a while, as he may strike again.
        var raises = strikes || player.Animator.GetBool(AvatarAnimation.AttackWaiting);
        attackLayerWeight = Maths.MoveTowards(attackLayerWeight, raises ? 1 : 0, clock.Delta * 8);
        player.Animator.SetLayerWeight(AvatarAnimation.AttackLayer, attackLayerWeight);
    }

    private void ShowBlow()
    {
        var (health, blocks) = (player.PlayerHealth.GetHealth(), player.Animator.GetBool(AvatarAnimation.Block));
        var (isHurt, hasBlocked) = (health < shownHealth, blocks && !isBlocking);
        (shownHealth, isBlocking) = (health, blocks);
        // A blow may have no effect. If a meal wears off later and lowers the health, that must not look like the blow.
        if (blow is not var (from, time) || clock.Time - time > BlowSeconds || !(isHurt || hasBlocked))
            return;
        blow = null;
        if (hasBlocked)
            look?.ShowBlock(from);
        if (isHurt)
            look?.ShowHit(from);
    }
}

using System.Numerics;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Shows what blows have done to another player. Only his own game knows whether he has blocked a blow, and sends his pose and health.
/// </summary>
internal sealed class RemoteBlows(NetworkPlayer player, IFightLook? look)
{
    /// <summary>Seconds within which the player's game tells what a blow has done to him.</summary>
    private const float BlowSeconds = 1;

    private readonly GameClock clock = player.Engine.Clock;

    /// <summary>Where the dealer of the last blow stood, and when it came. Null as soon as its effect has been shown.</summary>
    private (Vector3 From, double Time)? blow;
    private float shownHealth;
    private bool isBlocking;

    public void Strike(Vector3 from) => blow = (from, clock.Time);

    /// <summary>Called once a frame.</summary>
    public void Update()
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

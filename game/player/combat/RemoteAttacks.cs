namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Shows another player's attacks.</summary>
internal sealed class RemoteAttacks(NetworkPlayer player, HeldWeapons weapons)
{
    /// <summary>Seconds after the start of an attack at which the trails of the weapon are hidden.</summary>
    private const float TrailTime = 1;

    private readonly GameClock clock = player.Engine.Clock;
    private double attackTime = float.MinValue;
    private float attackLayerWeight;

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

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        var strikes = clock.Time - attackTime <= TrailTime;
        if (!strikes)
            weapons.HideTrails();
        // After a blow, the player keeps his weapon raised for a while, as he may strike again.
        var raises = strikes || player.Animator.GetBool(AvatarAnimation.AttackWaiting);
        attackLayerWeight = Maths.MoveTowards(attackLayerWeight, raises ? 1 : 0, clock.Delta * 8);
        player.Animator.SetLayerWeight(AvatarAnimation.AttackLayer, attackLayerWeight);
    }
}

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// The local player's dashes and sprints. A press of the sprint button is a dash, and the player sprints on while he holds the button.
/// </summary>
internal sealed class Sprinting(NetworkPlayer player, IPlayerManager playerManager, PlayerMovementConstants constants)
{
    private readonly GameClock clock = player.Engine.Clock;
    private readonly DashCharges dashes = new(constants);
    private bool isHeld;
    private bool hasChanged;
    private bool isDashDue;
    private bool canSprint;

    public bool IsDashing => player.Animator.CurrentState(AvatarAnimation.BaseLayer).Tag == AvatarAnimation.DashTag;

    /// <summary>Whether a dash has to begin. It begins when the animation shows it, a moment later.</summary>
    public bool BeginsDash { get; private set; }

    /// <param name="value">How far the sprint button is pressed, 0 to 1.</param>
    public void Press(float value)
    {
        (hasChanged, isHeld) = (true, value > 0.5f);
        // A press during an attack starts a dash as soon as the attack ends.
        isDashDue |= isHeld && constants.isAttacking;
        canSprint &= isHeld;
    }

    /// <summary>Called in each physics step in which the player can walk.</summary>
    public void UpdateDash(bool onGround)
    {
        var isDashing = IsDashing;
        if (BeginsDash && isDashing)
            // A player who keeps the button pressed after a dash goes on sprinting.
            (BeginsDash, canSprint) = (false, true);
        if (dashes.IsReady && !isDashing && hasChanged && !BeginsDash && (isHeld || isDashDue) && onGround
            && playerManager.IsEnoughStaminaForAction(StaminaAction.Dash))
        {
            playerManager.UseStaminaForAction(StaminaAction.Dash, 1);
            BeginsDash = true;
            dashes.Use(clock.Time);
        }
        dashes.Recover(clock.Time);
        hasChanged = isDashDue = false;
    }

    /// <summary>Called in each physics step in which the player can walk. Returns whether he sprints, which takes stamina.</summary>
    public bool UpdateSprint(bool isWalking)
    {
        // A player who ran out of stamina and keeps the button pressed sprints again once it is full.
        canSprint |= isHeld && player.PlayerStamina.GetStamina() >= player.PlayerStamina.GetMaxStamina();
        canSprint &= playerManager.IsEnoughStaminaForAction(StaminaAction.Sprint);
        if (!canSprint || !isHeld || !isWalking)
            return false;
        playerManager.UseStaminaForAction(StaminaAction.Sprint, clock.Delta);
        return true;
    }
}

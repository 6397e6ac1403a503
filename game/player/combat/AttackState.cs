namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The attack animation that the attack handler wants the avatar to play.</summary>
/// <param name="AttackHash">Id of the animator state to change to, -1 for none.</param>
public readonly record struct AttackState(bool IsAttacking, bool IsAttackWaiting, bool IsCombatIdle, int AttackHash, int ComboNumber)
{
    public static readonly AttackState None = new(false, false, false, -1, 0);
}

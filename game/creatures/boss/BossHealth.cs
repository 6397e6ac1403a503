/*
 * Expresses a boss's health as a fraction, 0 without a positive maximum.
 */
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.Boss;

public sealed class BossHealth : OwnedHealth
{
    public float HealthPercent => GetMaxHealth() > 0 ? GetHealth() / GetMaxHealth() : 0;
}

using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Told on every client when a creature dies.</summary>
public abstract class MobEvent : BaseEvent;

/// <param name="damageContainer">The hit that killed it.</param>
/// <param name="MobInstanceId">Empty for a creature that was made without one.</param>
public readonly record struct MobEventParameters(MobInfo mobInfo, DamageContainer damageContainer, Guid MobInstanceId);

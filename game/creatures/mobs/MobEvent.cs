using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>Raised on every client when a creature dies.</summary>
public abstract class MobEvent : BaseEvent;

/// <param name="damageContainer">The hit that killed the creature.</param>
/// <param name="MobInstanceId">Empty for a creature that was spawned without an id.</param>
public readonly record struct MobEventParameters(MobInfo mobInfo, DamageContainer damageContainer, Guid MobInstanceId);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Told when anybody's health changed.</summary>
public abstract class PlayerHealthChangedEvent : BaseEvent;

/// <summary>Told when the local player's health changed, after <see cref="PlayerHealthChangedEvent"/>.</summary>
public abstract class LocalPlayerHealthChangedEvent : PlayerHealthChangedEvent;

public readonly record struct PlayerHealthChangedEventParameters(RoomPlayer? OwnerPlayer, float MaxHp, float Hp);

/// <summary>Told when the local player's stamina changed.</summary>
public abstract class LocalPlayerStaminaChangedEvent : BaseEvent;

public readonly record struct LocalPlayerStaminaChangedEventParameters(RoomPlayer? OwnerPlayer, float MaxStamina, float Stamina);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Raised when the health of any player has changed.</summary>
public abstract class PlayerHealthChangedEvent : BaseEvent;

/// <summary>Raised when the local player's health has changed, after <see cref="PlayerHealthChangedEvent"/>.</summary>
public abstract class LocalPlayerHealthChangedEvent : PlayerHealthChangedEvent;

public readonly record struct PlayerHealthChangedEventParameters(RoomPlayer? OwnerPlayer, float MaxHp, float Hp);

public abstract class LocalPlayerStaminaChangedEvent : BaseEvent;

public readonly record struct LocalPlayerStaminaChangedEventParameters(RoomPlayer? OwnerPlayer, float MaxStamina, float Stamina);

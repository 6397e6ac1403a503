using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The local player, and everybody's avatars.</summary>
public interface IPlayerManager
    : IBean,
        IEventController<PlayerHealthChangedEvent, PlayerHealthChangedEventParameters>,
        IEventController<LocalPlayerStaminaChangedEvent, LocalPlayerStaminaChangedEventParameters>
{
    IReadOnlyList<SceneObject> GetSpawnPositions();

    /// <summary>An avatar has come; anything that is none is ignored.</summary>
    void RegisterNetworkPlayer(Component player);

    void UnregisterNetworkPlayer(Component player);

    /// <summary>Zero before the player has an avatar.</summary>
    Vector3 GetLocalPlayerPosition();

    Transform? GetLocalPlayerTransform();

    NetworkPlayer? GetLocalPlayer();

    void KillLocalPlayer();

    /// <summary>Brings a spirit back to life, where he last slept.</summary>
    void ResurrectLocalPlayer();

    bool IsEnoughStaminaForAction(StaminaAction action);

    /// <param name="deltaTime">What the cost is multiplied by: seconds, or 1 for what is done at once.</param>
    void UseStaminaForAction(StaminaAction action, float deltaTime);

    void PlaceLocalPlayerOnRespawnPosition();

    /// <summary>Told by every copy of an avatar that comes back to life.</summary>
    void OnPlayerResurrect(NetworkPlayer player);

    void TeleportPlayer(Vector3 position);

    void PlaceOnTerrain();

    bool IsInAttack();

    float GetMovementSpeed();

    void SetLocalPlayerLookDirection(Vector3 direction);

    int GetSkinColor();

    string? GetHairColor();

    string? GetFaceVegetationColor();

    List<string> GetCustomizations();

    /// <summary>Puts on a look or plays an emote that the player owns.</summary>
    void ApplyCustomization(string customization);

    string? GetCustomizationInSlot(ModelSubmeshSlot slot);

    /// <summary>Shows a player's look as he published it; none means the local one.</summary>
    void RefreshCustomizations(NetworkPlayer? player = null);

    void RefreshOtherPlayersCustomizations();

    bool IsCustomizationUnlocked(string customization);

    void UnlockCustomization(string customization);

    PlayerCollision? GetPlayerCollisionComponent();

    void IncrementDeathCount();

    int GetDeathCount();

    /// <summary>Makes the bed the place to come back to.</summary>
    void SetLastBed(string bedGuid, Vector3 pos);

    /// <summary>Only when there is a bed.</summary>
    Vector3 GetLastBedPos();

    void RemoveBedFromHistory(string bedGuid);
}

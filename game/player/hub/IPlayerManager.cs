using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Manages the local player, and registers the avatars of all players.</summary>
public interface IPlayerManager
    : IBean,
        IEventController<PlayerHealthChangedEvent, PlayerHealthChangedEventParameters>,
        IEventController<LocalPlayerStaminaChangedEvent, LocalPlayerStaminaChangedEventParameters>
{
    IReadOnlyList<SceneObject> GetSpawnPositions();

    /// <summary>Registers an avatar that has entered the room. Other components are ignored.</summary>
    void RegisterNetworkPlayer(Component player);

    void UnregisterNetworkPlayer(Component player);

    /// <summary>The local player's position. Zero while he has no avatar.</summary>
    Vector3 GetLocalPlayerPosition();

    Transform? GetLocalPlayerTransform();

    NetworkPlayer? GetLocalPlayer();

    void KillLocalPlayer();

    /// <summary>Brings the local player back to life if he is a spirit, at his last bed or else at a spawn point.</summary>
    void ResurrectLocalPlayer();

    bool IsEnoughStaminaForAction(StaminaAction action);

    /// <param name="deltaTime">Factor for the action's cost: the elapsed seconds, or 1 for a single action such as a jump.</param>
    void UseStaminaForAction(StaminaAction action, float deltaTime);

    void PlaceLocalPlayerOnRespawnPosition();

    /// <summary>Called by every copy of an avatar that comes back to life.</summary>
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

    /// <summary>Puts on a look or plays an emote, if the player owns it.</summary>
    void ApplyCustomization(string customization);

    string? GetCustomizationInSlot(ModelSubmeshSlot slot);

    /// <summary>Applies the look that a player has published to his avatar. Null stands for the local player.</summary>
    void RefreshCustomizations(NetworkPlayer? player = null);

    void RefreshOtherPlayersCustomizations();

    bool IsCustomizationUnlocked(string customization);

    void UnlockCustomization(string customization);

    PlayerCollision? GetPlayerCollisionComponent();

    void IncrementDeathCount();

    int GetDeathCount();

    /// <summary>Makes a bed the place where the local player comes back to life.</summary>
    void SetLastBed(string bedGuid, Vector3 pos);

    /// <summary>Position of the bed that was used last. Throws if there is none.</summary>
    Vector3 GetLastBedPos();

    void RemoveBedFromHistory(string bedGuid);
}

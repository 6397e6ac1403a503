/*
 * Keeps the local player's pet and remembers its type in the preferences, so that it returns in
 * the next session. PostResolved loads the saved type into awaited, and OnUpdate then repeats
 * ComeBack until the pet can be placed. SpawnPet replaces whatever is out or awaited by way of
 * DismissPet, which clears both. FindPlace decides for both ways of spawning whether there is
 * room.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Pets;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IDatabaseManager))]
public sealed class PetsManager : Component, IPetsManager
{
    public const string PetsStatePreferenceKey = "PetsState";

    /// <summary>Shortest distance between the player and the place of a new pet, in metres.</summary>
    private const float MinDistance = 1.5f;

    /// <summary>
    /// Start of the search ray above the player. The ray falls at 45 degrees, so this is also how
    /// far away it meets level ground: 2 m, which is more than MinDistance.
    /// </summary>
    private const float Height = 2;
    /// <summary>
    /// Length of the slanting ray. It reaches about 3.5 m across and down, so ground more than
    /// about 1.5 m below the player isn't found.
    /// </summary>
    private const float MaxSpawnDistance = 5;

    /// <summary>Seconds between two attempts to bring back the pet of the last session.</summary>
    private const float RetrySeconds = 0.5f;

    /// <summary>
    /// World axes, not the player's own directions. They are tried in this order, and the first
    /// that gives a valid place wins.
    /// </summary>
    private static readonly Vector3[] ways = [Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX, -Vector3.UnitZ];

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly SlowUpdateProc comeBackProc;
    private PetsState petsState = new();
    private PetController? pet;

    /// <summary>The pet of the last session, until the player is alive and the land around him has been loaded.</summary>
    private string? awaited;

    public PetsManager() => comeBackProc = new(ComeBack, RetrySeconds);

    /// <summary>Names of the layers on which a pet can stand.</summary>
    public IReadOnlyList<string> GroundLayers { get; set; } = [];

    public void PostResolved()
    {
        petsState = preferenceManager.LoadValue(PetsStatePreferenceKey, new PetsState());
        awaited = databaseManager.FindInfo<IPetInfo>(petsState.currentPet)?.GetName();
    }

    /// <summary>
    /// While the pet of the last session is awaited, its type is already reported, so the panel can
    /// mark it before it appears.
    /// </summary>
    public string? GetCurrentPet() => pet.IsAlive() ? pet.PetType : awaited;

    public void SpawnPet(string petType, bool saveState)
    {
        if (databaseManager.FindInfo<IPetInfo>(petType) is null)
            return;
        // Searched before DismissPet, so that a player without room keeps the pet he has.
        if (FindPlace() is not { } place)
        {
            Engine.Log.Info("There is no point for pet's spawn!");
            announcementsManager.TellInTurn(localizationManager.Translate("PET NO PLACE"));
            return;
        }
        // Has to run before the new type is saved, because with saveState it writes null. Without
        // saveState the preferences stay untouched, and the type saved earlier returns next
        // session.
        DismissPet(saveState);
        Put(petType, place);
        if (saveState)
            Save(petType);
    }

    public void SummonRandomPet()
    {
        if (databaseManager.GetAllInfoByType<IPetInfo>().Random() is { } any)
            SpawnPet(any.GetName(), saveState: true);
    }

    public void DismissPet(bool saveState)
    {
        // Otherwise ComeBack would still put the pet of the last session beside the new one.
        awaited = null;
        if (pet.IsAlive())
        {
            playerManager.GetLocalPlayer()?.PetEndInteract();
            pet.CloseInteractMenu();
            pet.SceneObject.Get<NetworkObject>()!.Despawn();
        }
        pet = null;
        if (saveState)
            Save(null);
    }

    protected override void OnUpdate()
    {
        if (awaited is not null)
            comeBackProc.ProceedOnFixedUpdate();
    }

    private void ComeBack()
    {
        // A failed condition leaves awaited set, so the next attempt follows by itself, without
        // the announcement that SpawnPet makes.
        if (playerManager.GetLocalPlayer() is not { IsLiving: true } player
            || !terrainManager.IsMainTile(player.Transform.Position) || FindPlace() is not { } place)
            return;
        Put(awaited!, place);
        awaited = null;
    }

    private void Put(string petType, Vector3 place) =>
        pet = Engine.Rooms.Spawn(petType, place, Quaternion.Identity).Get<PetController>();

    private void Save(string? petType)
    {
        petsState.currentPet = petType;
        preferenceManager.SaveValue(PetsStatePreferenceKey, petsState);
    }

    /// <summary>Returns a place on the ground beside the player, or null.</summary>
    private Vector3? FindPlace()
    {
        if (playerManager.GetLocalPlayerTransform() is not { Position: var player })
            return null;
        var mask = Engine.Layers.Mask([.. GroundLayers]);
        foreach (var way in ways)
            if (Engine.Physics.Raycast(
                    player + Vector3.UnitY * Height, Vector3.Normalize(way - Vector3.UnitY), out var hit, MaxSpawnDistance, mask)
                && Vector3.Distance(hit.Point, player) > MinDistance)
                return hit.Point;
        return null;
    }
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Decides which player spawns the creature of a spawner: the host gives each spawner to the first one who asks. The claim lasts while the
/// creature exists, and for a while after its death.
/// </summary>
/// <param name="service">Called for each claim on every client, and for requests on the host.</param>
/// <param name="isThere">Whether the creature of a spawner exists.</param>
internal sealed class SpawnerClaims(IRoomPropertiesSynchronizer<MobSpawnerStateValue> service, Func<int, bool> isThere) : IPostInject
{
    /// <summary>Seconds within which a creature has to appear after its claim has been granted.</summary>
    private const float AppearSeconds = 15;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private readonly GameClock clock = GameEngine.Current.Clock;
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private RoomPropertiesMultySync<MobSpawnerStateValue> spawnersSync = null!;

    /// <summary>
    /// When the claims end whose creature doesn't exist. Every client keeps this list, as any of them may be the next host.
    /// </summary>
    private readonly Dictionary<int, double> ends = [];

    public void PostInject() =>
        RoomPropertiesMultySync<MobSpawnerStateValue>.Start(out spawnersSync, context, service, RoomPropPrefix.MobSpawner, null, null);

    public void Leave() => spawnersSync.Stop();

    public void Request(int spawnerHash) => spawnersSync.ConcurrentChange(
        [MobSpawnerStateValue.None(spawnerHash)], [MobSpawnerStateValue.Of(spawnerHash, playersIdManager.GetLocalPlayerId())], null);

    /// <summary>Whether nobody has claimed these spawners yet. Called on the host.</summary>
    public bool AreFree(MobSpawnerStateValue[]? expected) =>
        expected is { Length: > 0 } && Array.TrueForAll(expected, claim => claim.isVoid && IsFree(claim));

    public void Grant(MobSpawnerStateValue[] requested) =>
        spawnersSync.DefaultExecuteRequest(Array.FindAll(requested, claim => !claim.isVoid && IsFree(claim)));

    /// <summary>Called when the creature has died.</summary>
    /// <param name="cooldown">Seconds for which no other creature appears.</param>
    public void HoldFor(int spawnerHash, float cooldown) => ends[spawnerHash] = clock.Time + cooldown;

    /// <summary>Ends the claim, as when the creature has disappeared alive.</summary>
    public void Release(int spawnerHash)
    {
        ends.Remove(spawnerHash);
        if (rooms.IsMaster && spawnersSync.GetCache().ContainsKey(MobSpawnerStateValue.IdOf(spawnerHash)))
            spawnersSync.Remove(MobSpawnerStateValue.IdOf(spawnerHash), false);
    }

    /// <summary>Ends the local player's claims on spawners whose creature doesn't exist.</summary>
    public void ReleaseMine()
    {
        foreach (var claim in spawnersSync.GetCache().Values.ToArray())
            if (claim.owner == playersIdManager.GetLocalPlayerId() && !isThere(claim.spawnerHash))
                Release(claim.spawnerHash);
    }

    /// <summary>Ends claims that are over. Every client calls it regularly, but only the host removes claims.</summary>
    public void Sweep()
    {
        List<int>? over = null;
        foreach (var claim in spawnersSync.GetCache().Values)
            if (isThere(claim.spawnerHash))
                ends.Remove(claim.spawnerHash);
            else if (!ends.TryGetValue(claim.spawnerHash, out var end))
                // The player with the claim has left, or the land below the creature was unloaded. Without an end, the spawner would stay
                // empty for good.
                ends.Add(claim.spawnerHash, clock.Time + AppearSeconds);
            else if (end < clock.Time)
                (over ??= []).Add(claim.spawnerHash);
        over?.ForEach(Release);
    }

    private bool IsFree(MobSpawnerStateValue claim) =>
        claim.GetId() == MobSpawnerStateValue.IdOf(claim.spawnerHash) && !spawnersSync.GetCache().ContainsKey(claim.GetId());
}

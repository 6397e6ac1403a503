using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Settles who lets the creature of a spawner appear: the host gives each spawner to the first who asks. The claim is held while the
/// creature is there and for a while after its death.
/// </summary>
/// <param name="service">Told of each claim on every client, and of requests on the host.</param>
/// <param name="isThere">Whether the creature of a spawner is in the world.</param>
internal sealed class SpawnerClaims(IRoomPropertiesSynchronizer<MobSpawnerStateValue> service, Func<int, bool> isThere) : IPostInject
{
    /// <summary>Seconds in which a creature has to appear once its claim is granted.</summary>
    private const float Patience = 15;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private readonly GameClock clock = GameEngine.Current.Clock;
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private readonly RoomPropertiesMultySync<MobSpawnerStateValue> spawnersSync =
        new(service, RoomPropPrefix.MobSpawner, preferencePrefix: null, cloudPrefix: null);

    /// <summary>When claims end whose creature is not there. Every client keeps count: any of them may be the next host.</summary>
    private readonly Dictionary<int, float> ends = [];

    public void PostInject() => context.InjectDependenciesTo(spawnersSync);

    public void Leave() => rooms.RemoveTarget(spawnersSync);

    public void Request(int spawnerHash) => spawnersSync.ConcurrentChange(
        [MobSpawnerStateValue.None(spawnerHash)], [MobSpawnerStateValue.Of(spawnerHash, playersIdManager.GetLocalPlayerId())], null);

    /// <summary>On the host: whether nobody has these spawners yet.</summary>
    public bool AreFree(MobSpawnerStateValue[]? expected) =>
        expected is { Length: > 0 } && Array.TrueForAll(expected, claim => claim.isVoid && IsFree(claim));

    public void Grant(MobSpawnerStateValue[] requested) =>
        spawnersSync.DefaultExecuteRequest(Array.FindAll(requested, claim => !claim.isVoid && IsFree(claim)));

    /// <summary>The creature has died.</summary>
    /// <param name="cooldown">Seconds for which its place stays empty.</param>
    public void HoldFor(int spawnerHash, float cooldown) => ends[spawnerHash] = clock.Time + cooldown;

    /// <summary>The creature has gone alive.</summary>
    public void Release(int spawnerHash)
    {
        ends.Remove(spawnerHash);
        if (rooms.IsMaster && spawnersSync.GetCache().ContainsKey(MobSpawnerStateValue.IdOf(spawnerHash)))
            spawnersSync.Remove(MobSpawnerStateValue.IdOf(spawnerHash), false);
    }

    /// <summary>Ends what is over. For every client, now and then; only the host's word counts.</summary>
    public void Sweep()
    {
        List<int>? over = null;
        foreach (var claim in spawnersSync.GetCache().Values)
            if (isThere(claim.spawnerHash))
                ends.Remove(claim.spawnerHash);
            else if (!ends.TryGetValue(claim.spawnerHash, out var end))
                // Its owner has left, or has lost the land under it: nobody else would ever see that creature.
                ends.Add(claim.spawnerHash, clock.Time + Patience);
            else if (end < clock.Time)
                (over ??= []).Add(claim.spawnerHash);
        over?.ForEach(Release);
    }

    private bool IsFree(MobSpawnerStateValue claim) =>
        claim.GetId() == MobSpawnerStateValue.IdOf(claim.spawnerHash) && !spawnersSync.GetCache().ContainsKey(claim.GetId());
}

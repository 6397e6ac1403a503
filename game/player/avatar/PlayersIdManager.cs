using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Finds avatars by the persistent id of their player. Each installation has one for good.</summary>
public interface IPlayersIdManager : IBean
{
    void RegisterPlayer(NetworkPlayer player);

    void UnregisterPlayer(NetworkPlayer player);

    Guid GetLocalPlayerId();

    NetworkPlayer? GetPlayerInstance(Guid playerId);

    NetworkPlayer? GetPlayerInstance(RoomPlayer? player);

    /// <summary>Everybody who is there. Live: copy it before changing who is.</summary>
    IReadOnlyList<NetworkPlayer> GetAllPlayerInstances();
}

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager))]
public sealed class PlayersIdManager : Component, IPlayersIdManager, IPostResolved
{
    private const string LocalConstIDKey = "local-const-id";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly Dictionary<Guid, NetworkPlayer> playersById = [];
    private readonly Dictionary<RoomPlayer, NetworkPlayer> playersByNetworkPlayer = [];
    private readonly List<NetworkPlayer> allPlayerInstances = [];
    private Guid localConstGuid;

    public void PostResolved() => localConstGuid = preferenceManager.LoadValue(LocalConstIDKey, Guid.NewGuid());

    public void RegisterPlayer(NetworkPlayer player)
    {
        if (allPlayerInstances.Contains(player))
            return;
        // Of two who say they are the same, the first is found by that id. Both are there.
        playersById.TryAdd(player.PlayerId, player);
        if (player.NetworkObject.Controller is { } controller)
            playersByNetworkPlayer[controller] = player;
        allPlayerInstances.Add(player);
    }

    public void UnregisterPlayer(NetworkPlayer player)
    {
        // Who came back before the old avatar was gone has taken its place: only an avatar's own entries go with it.
        if (playersById.GetValueOrDefault(player.PlayerId) == player)
            playersById.Remove(player.PlayerId);
        foreach (var (networkPlayer, avatar) in playersByNetworkPlayer)
            if (avatar == player)
            {
                playersByNetworkPlayer.Remove(networkPlayer);
                break;
            }
        allPlayerInstances.Remove(player);
    }

    public Guid GetLocalPlayerId() => localConstGuid;

    public NetworkPlayer? GetPlayerInstance(Guid playerId) => playersById.GetValueOrDefault(playerId);

    public NetworkPlayer? GetPlayerInstance(RoomPlayer? player) =>
        player is null ? null : playersByNetworkPlayer.GetValueOrDefault(player);

    public IReadOnlyList<NetworkPlayer> GetAllPlayerInstances() => allPlayerInstances;
}

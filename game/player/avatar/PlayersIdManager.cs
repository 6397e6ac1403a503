using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Finds avatars by their player's id, which every installation of the game creates once and keeps.</summary>
public interface IPlayersIdManager : IBean
{
    void RegisterPlayer(NetworkPlayer player);

    void UnregisterPlayer(NetworkPlayer player);

    Guid GetLocalPlayerId();

    NetworkPlayer? GetPlayerInstance(Guid playerId);

    NetworkPlayer? GetPlayerInstance(RoomPlayer? player);

    /// <summary>All avatars in the room. This is the live list: copy it before you add or remove players in a loop.</summary>
    IReadOnlyList<NetworkPlayer> GetAllPlayerInstances();

    /// <summary>Called when a player's avatar has appeared in the room.</summary>
    event Action? PlayerRegistered;
}

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager))]
public sealed class PlayersIdManager : Component, IPlayersIdManager, IPostResolved
{
    public const string LocalConstIDKey = "local-const-id";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly Dictionary<Guid, NetworkPlayer> playersById = [];
    private readonly Dictionary<RoomPlayer, NetworkPlayer> playersByNetworkPlayer = [];
    private readonly List<NetworkPlayer> allPlayerInstances = [];
    private Guid localConstGuid;

    public event Action? PlayerRegistered;

    public void PostResolved() => localConstGuid = preferenceManager.LoadValue(LocalConstIDKey, Guid.NewGuid());

    public void RegisterPlayer(NetworkPlayer player)
    {
        if (allPlayerInstances.Contains(player))
            return;
        // If two players claim the same id, only the first one is found by it. Both are in the list.
        playersById.TryAdd(player.PlayerId, player);
        if (player.NetworkObject.Controller is { } controller)
            playersByNetworkPlayer[controller] = player;
        allPlayerInstances.Add(player);
        PlayerRegistered?.Invoke();
    }

    public void UnregisterPlayer(NetworkPlayer player)
    {
        // A player who came back may already have a new avatar under the same id: remove only the entries of this one.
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

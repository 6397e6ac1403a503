using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Knows who is to be shown on the map.</summary>
[Singleton]
public sealed class MapManager : Component, IMapManager, IAbsent
{
    private readonly List<NetworkPlayer> players = [];

    public void RegisterPlayer(NetworkPlayer player) => players.Add(player);

    public void UnregisterPlayer(NetworkPlayer player) => players.Remove(player);

    public void OpenMapView() { }
}

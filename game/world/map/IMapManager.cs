using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The map of the explored land.</summary>
public interface IMapManager : IBean
{
    void RegisterPlayer(NetworkPlayer player);

    void UnregisterPlayer(NetworkPlayer player);

    /// <summary>Opens the whole map, with the player in its middle.</summary>
    void OpenMapView();
}

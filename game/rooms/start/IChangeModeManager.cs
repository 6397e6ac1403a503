using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CanvasManager;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Lets the in-game menu leave the game, or go on with it in another mode.</summary>
public interface IChangeModeManager : IBean
{
    /// <summary>Leaves for the main menu; the others play on.</summary>
    void OpenMenu();

    bool HasOnlineStatus();

    bool HasOfflineStatus();

    bool HasMasterClient();

    bool HasRoomOnlineConnect();

    /// <summary>Goes on as a host, under the same room name.</summary>
    void CreateOnline();

    void CreateOffline();

    /// <summary>Goes on as a host under a new room name, which friends have to be told.</summary>
    void CreateOnlineWithRoomIdChange();

    /// <summary>The canvas whose waiting panel tells of the switch.</summary>
    void SetCanvasManager(ISceneCanvas sceneCanvas);
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.CanvasManager;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Leaves the game or continues it online or offline, for the in-game menu.</summary>
public interface IChangeModeManager : IBean
{
    /// <summary>Returns to the main menu. If the host does this, his guests return to their menus too.</summary>
    void OpenMenu();

    bool HasOnlineStatus();

    bool HasOfflineStatus();

    bool HasMasterClient();

    bool HasRoomOnlineConnect();

    /// <summary>Continues the game as a host, under the same room name.</summary>
    void CreateOnline();

    void CreateOffline();

    /// <summary>Continues the game as a host under a new room name. Friends need to know that name to join.</summary>
    void CreateOnlineWithRoomIdChange();

    /// <summary>Sets the canvas whose waiting panel is shown during the switch.</summary>
    void SetCanvasManager(ISceneCanvas sceneCanvas);
}

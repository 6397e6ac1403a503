using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>Leaves the game, or goes on with it in another mode.</summary>
public interface IGameplayMenuUiController : IUIController
{
    /// <summary>Asks first, then leaves for the main menu.</summary>
    void OpenMenu();

    bool HasOnlineStatus();

    bool HasOfflineStatus();

    /// <summary>This player is the room's host.</summary>
    bool HasMasterClient();

    bool HasConnect();

    void CreateOnlineFromOffline();

    void CreateOffline();

    /// <summary>Goes on under a new code.</summary>
    void CreateOnlineWithRoomChange();
}

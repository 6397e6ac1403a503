using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.MenuUI;

/// <summary>Leaves the game, or continues it in another mode.</summary>
public interface IGameplayMenuUiController : IUIController
{
    /// <summary>Asks the player, and then leaves for the main menu.</summary>
    void OpenMenu();

    bool HasOnlineStatus();

    bool HasOfflineStatus();

    /// <summary>Whether this player is the room's host.</summary>
    bool HasMasterClient();

    bool HasConnect();

    void CreateOnlineFromOffline();

    void CreateOffline();

    /// <summary>Continues the game with a new code.</summary>
    void CreateOnlineWithRoomChange();

    /// <summary>Asks the player, and then calls <see cref="CreateOffline"/>: a host sends his friends home, and a guest leaves.</summary>
    void AskToCreateOffline();

    /// <summary>Asks the player, and then calls <see cref="CreateOnlineWithRoomChange"/>, which sends his friends home.</summary>
    void AskToChangeRoom();
}

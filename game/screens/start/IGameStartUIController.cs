using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>Starts games. Each start waits until the server's time is known.</summary>
public interface IGameStartUIController : IUIController, IPostResolved
{
    /// <summary>Shows the ways to play with others.</summary>
    void ConnectButtonPressed();

    void OfflineButtonPressed();

    void StartMasterButtonPressed();

    void ConnectClientButtonPressed(string roomName);

    void PlayerNicknameChanged(string newNickname);

    /// <summary>Shows the input for the code of a game, and the rooms that the player has joined before.</summary>
    void StartClientButtonPressed();

    void ContinueButtonPressed();

    bool IsFirstGame();

    bool TutorialPassed();

    /// <summary>Whether the player has chosen his look.</summary>
    bool HasFirstCustomization();
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.GameStartUI;

/// <summary>Starts games. Each start waits until the true time is known.</summary>
public interface IGameStartUIController : IUIController, IPostResolved
{
    /// <summary>Shows the ways to play with others.</summary>
    void ConnectButtonPressed();

    void OfflineButtonPressed();

    void StartMasterButtonPressed();

    void ConnectClientButtonPressed(string roomName);

    void PlayerNicknameChanged(string newNickname);

    /// <summary>Shows where to write the code, and the rooms joined before.</summary>
    void StartClientButtonPressed();

    void ContinueButtonPressed();

    bool IsFirstGame();

    bool TutorialPassed();

    /// <summary>The player has chosen how to look.</summary>
    bool HasFirstCustomization();
}

using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Menu.GameStartUI;

public enum GameStartPanel
{
    Menu = 0,
    StartOnline = 10,
    StartClient = 20,
}

/// <summary>The first screen of the menu.</summary>
public interface IGameStartView : IView
{
    void OpenPanel(GameStartPanel panel);

    /// <summary>Shows the rooms that the player has joined before, in this order.</summary>
    void SetLastGamesList(IReadOnlyList<LastGamesItem> items);

    void SetContinueButtonEnabled(bool state);

    void SetTutorialStatus(bool isTutorialPassed);

    /// <summary>Takes over the nickname that the player has written.</summary>
    void AcceptNameButtonClicked();
}

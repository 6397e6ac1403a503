using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Turns a choice of the menu into a game, and a game back into the menu.</summary>
public interface IGameStartManager : IBean, IEventController<GameStartEvent, GameStartEventParameters>
{
    /// <summary>The type of the last start.</summary>
    GameStartType GetCurrentGameType();

    /// <summary>The type of the last game that was reached, also after a restart.</summary>
    GameStartType GetLastGameType();

    /// <param name="roomName">The room to join; for <see cref="GameStartType.Client"/> only.</param>
    void StartGame(GameStartType type, string roomName);

    bool IsFirstGame();

    /// <summary>Leaves the room for the menu.</summary>
    void ExitGame();

    /// <summary>Leaves for the menu, where the player reads why.</summary>
    void ExitGame(string messageKey);

    /// <summary>Leaves for the menu and joins the room again as soon as its host is back.</summary>
    void BeginWaitingForMaster(string roomName);

    void CancelWaitingForMaster();
}

using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Starts games from the main menu, and returns from a game to the menu.</summary>
public interface IGameStartManager : IBean, IEventController<GameStartEvent, GameStartEventParameters>
{
    /// <summary>The type that was last passed to <see cref="StartGame"/>.</summary>
    GameStartType GetCurrentGameType();

    /// <summary>The type of the last game whose scene has loaded. This is saved, and known after a restart too.</summary>
    GameStartType GetLastGameType();

    /// <param name="roomName">The name of the room to join. Used for <see cref="GameStartType.Client"/> only.</param>
    void StartGame(GameStartType type, string roomName);

    bool IsFirstGame();

    /// <summary>Leaves the room, if there is one, and returns to the menu.</summary>
    void ExitGame();

    /// <summary>Returns to the menu, which shows this message.</summary>
    void ExitGame(string messageKey);

    /// <summary>Returns to the menu, and joins the room again as soon as its host is back.</summary>
    void BeginWaitingForMaster(string roomName);

    void CancelWaitingForMaster();
}

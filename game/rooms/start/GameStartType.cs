namespace Drelan.Kesh.Global.GameStart;

public enum GameStartType
{
    None = 0,
    Offline = 1,

    /// <summary>The player hosts a room.</summary>
    Master = 10,

    /// <summary>The player is a guest in another player's room.</summary>
    Client = 20,

    /// <summary>The player returns to the menu.</summary>
    Disconnect = 30,
}

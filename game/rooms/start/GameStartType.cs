namespace Drelan.Kesh.Global.GameStart;

public enum GameStartType
{
    None = 0,
    Offline = 1,

    /// <summary>Hosting a room.</summary>
    Master = 10,

    /// <summary>In the room of another.</summary>
    Client = 20,

    /// <summary>On the way back to the menu.</summary>
    Disconnect = 30,
}

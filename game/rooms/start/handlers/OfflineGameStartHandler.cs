namespace Drelan.Kesh.Global.GameStart;

/// <summary>Plays alone, in a room that nobody else can reach.</summary>
internal sealed class OfflineGameStartHandler : BaseGameStartHandler
{
    private const string RoomName = "offline";

    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        if (Rooms.Connected && !Rooms.OfflineMode)
            Rooms.Disconnect();
        else
            GoOffline();
    }

    public override void OnDisconnected(DisconnectCause cause)
    {
        if (IsStarted)
            GoOffline();
    }

    public override void OnLeftRoom()
    {
        if (IsStarted)
            CreateRoom();
    }

    public override void OnJoinedRoom()
    {
        LoadGameScene();
        Succeed();
    }

    private void GoOffline()
    {
        Rooms.OfflineMode = true;
        if (Rooms.InRoom)
            LeaveOldRoom();
        else
            CreateRoom();
    }

    private void CreateRoom()
    {
        CurrentStatus = "Creating room";
        Rooms.Create(RoomName, new());
    }
}

using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>
/// Hosts a room. The room stays closed until the host's scene has started: only then do the host's services publish the world, and those of
/// a guest read it only once.
/// </summary>
internal sealed class MasterGameStartHandler(string gameId, string worldId) : BaseGameStartHandler
{
    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        Rooms.OfflineMode = false;
        if (Rooms.Connected)
            CheckRoom();
        else
            Connect(new(Hosting: true), isLastRegion: true);
    }

    public override void OnConnectedToMaster()
    {
        if (IsStarted)
            CheckRoom();
    }

    public override void OnLeftRoom()
    {
        if (IsStarted)
            CreateRoom();
    }

    public override void OnJoinedRoom()
    {
        if (!IsStarted)
            return;
        LoadGameScene();
        Succeed();
    }

    public override void OnCreateFailed(short code, string message)
    {
        if (IsStarted)
            GiveUp();
    }

    public override void OnDisconnected(DisconnectCause cause)
    {
        if (IsStarted)
            GiveUp();
    }

    private void CheckRoom()
    {
        if (Rooms.InRoom)
            LeaveOldRoom();
        else
            CreateRoom();
    }

    private void CreateRoom()
    {
        CurrentStatus = "Creating room";
        Rooms.Create(gameId, new()
        {
            Properties = new Dictionary<string, object?>([TimeManager.RoomCalendar(GameEngine.Current)])
            {
                [GameVersionPropertyKey] = Rooms.AppVersion, [GameStartManager.WorldIdPreferenceKey] = worldId,
            },
            IsOpen = false,
            HostKeys = RoomPropPrefix.OfHost,
        });
    }
}

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Checks whether there is a server on which this player can host, and stays connected to it.</summary>
internal sealed class ServerSearchHandler : BaseGameStartHandler
{
    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        if (Rooms.Connected)
            Succeed();
        else
            Connect(new(Hosting: true), isLastRegion: true);
    }

    public override void OnConnectedToMaster()
    {
        if (IsStarted)
            Succeed();
    }

    public override void OnDisconnected(DisconnectCause cause) => StopGameStartProcess();
}

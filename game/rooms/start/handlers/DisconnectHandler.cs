namespace Drelan.Kesh.Global.GameStart;

/// <summary>Leaves the room, if there is one, for the menu. The connection stays.</summary>
internal sealed class DisconnectHandler : BaseGameStartHandler
{
    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        if (Rooms.InRoom || Rooms.Joining)
            Rooms.Leave();
        else
            End();
    }

    public override void OnLeftRoom()
    {
        if (IsStarted)
            End();
    }

    private void End()
    {
        LoadMenuScene();
        Succeed();
    }
}

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Leaves the room, if there is one, and loads the menu. The connection to the server stays.</summary>
internal sealed class DisconnectHandler : BaseGameStartHandler
{
    public override void BeginGameStartProcess()
    {
        base.BeginGameStartProcess();
        if (Rooms.InRoom || Rooms.Joining)
            Rooms.Leave();
        else
            GoToMenu();
    }

    public override void OnLeftRoom()
    {
        if (IsStarted)
            GoToMenu();
    }

    private void GoToMenu()
    {
        LoadMenuScene();
        Succeed();
    }
}

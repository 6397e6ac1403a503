using System.Collections;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>
/// Waits in the menu for the return of a host or server that the player has lost. Tries to reach them every second until that succeeds or
/// the player gives up.
/// </summary>
/// <param name="owner">The component on which the attempts run.</param>
internal sealed class Reconnection(Component owner, ILoadSceneManager loadSceneManager)
{
    private readonly IRoomsClient rooms = owner.Engine.Rooms;
    private Routine? routine;
    private IGameStartHandler? attempt;

    private bool IsMenuLoaded => loadSceneManager.IsMissionSceneLoaded(BaseGameStartHandler.MenuSceneName);

    /// <summary>Enters a room as soon as its host is back.</summary>
    public void BeginForHost(string roomName) => routine = owner.StartRoutine(WaitForHost(roomName));

    /// <param name="open">Called as soon as a server answers. Opens this player's world again.</param>
    public void BeginForServer(Action open) => routine = owner.StartRoutine(WaitForServer(open));

    public void Cancel()
    {
        if (routine is not { IsRunning: true })
            return;
        routine.Stop();
        // The attempt may have entered the room just now.
        if (attempt is not null)
        {
            attempt.End();
            rooms.Leave();
        }
        attempt = null;
    }

    private IEnumerator WaitForHost(string roomName)
    {
        while (!IsMenuLoaded)
            yield return null;
        yield return TryUntilSuccess(() => new ClientGameStartHandler(roomName));
    }

    private IEnumerator WaitForServer(Action open)
    {
        // Wait until the menu has loaded, or it would replace the world.
        while (!IsMenuLoaded || !rooms.FollowHostScene)
            yield return null;
        yield return TryUntilSuccess(() => new ServerSearchHandler());
        open();
    }

    private IEnumerator TryUntilSuccess(Func<IGameStartHandler> newAttempt)
    {
        do
        {
            yield return Wait.Seconds(1);
            owner.Engine.Log.Info("reconnect attempt", owner);
            attempt = newAttempt();
            attempt.BeginGameStartProcess();
            while (attempt.IsWorking())
                yield return null;
            attempt.End();
        }
        while (!attempt.IsSuccess());
        attempt = null;
    }
}

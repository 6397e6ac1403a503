using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Several real games in one world. The first one hosts.</summary>
internal sealed class Friends : IDisposable
{
    public Friends(int players)
    {
        Room = Companion.NewRoom();
        for (var i = 0; i < players; i++)
            Join();
    }

    public TestRoom Room { get; }

    public TestGame this[int index] => Room[index];

    /// <summary>Adds one more player, and plays from the menu to his first step in the world.</summary>
    /// <param name="returning">Id of a player who was here before, or null for a new one.</param>
    public TestGame Join(Guid? returning = null)
    {
        var friend = new Companion(Room, returning);
        var game = friend.Game;
        Room.Step(20);
        if (Room.Count == 1)
            game.Start(GameStartType.Master);
        else
            game.Start(GameStartType.Client, Room[0].Global<IGameIdManager>().GetCurrentGameId());
        friend.Arrive();
        return game;
    }

    public static NetworkPlayer? AvatarOf(TestGame game) => game.In(() => game.Bean<IPlayerManager>().GetLocalPlayer());

    /// <summary>Returns one player's avatar as it exists in the game of another player.</summary>
    public static NetworkPlayer? Seen(TestGame by, TestGame player) =>
        by.In(() => by.Bean<IPlayersIdManager>().GetPlayerInstance(player.Bean<IPlayersIdManager>().GetLocalPlayerId()));

    public static void Press(TestGame game, InputType input, float value = 1) =>
        game.In(() => game.Bean<IInputManager>().RaiseInputEvent(input, value));

    public void Dispose() => Room.Dispose();
}

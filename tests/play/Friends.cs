using System.Numerics;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Rooms;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Several real games in one world. The first one hosts.</summary>
internal sealed class Friends : IDisposable
{
    public Friends(int players)
    {
        Room = TestRoom.Apart(0, GameContent.AddTo);
        for (var i = 0; i < players; i++)
            Join();
    }

    public TestRoom Room { get; }

    public TestGame this[int index] => Room[index];

    /// <summary>One more player, from the menu to his first step in the world.</summary>
    /// <param name="returning">The id of somebody who was here before.</param>
    public TestGame Join(Guid? returning = null)
    {
        var game = Room.Add();
        game.In(() => game.Engine.Scenes.Load("GlobalContext"));
        Room.Step();
        // Who has played before goes straight to the menu.
        foreach (var key in new[] { "FirstGameStart", "FirstCustomizationComplete" })
            game.Global<IPreferenceManager>().SaveValue(key, true);
        if (returning is { } id)
            game.Global<IPreferenceManager>().SaveValue("local-const-id", id);
        Room.Until(() => IsIn(game, "MenuScene"), what: "The menu");
        Room.Step(20);
        if (Room.Count == 1)
            game.Start(GameStartType.Master);
        else
            game.Start(GameStartType.Client, Room[0].Global<IGameIdManager>().GetCurrentGameId());
        Room.Until(() => IsIn(game, "GameScene") && AvatarOf(game)?.GetRigidbody().IsKinematic == false, 90, "The player on the ground");
        return game;
    }

    public static NetworkPlayer? AvatarOf(TestGame game) => game.In(() => game.Bean<IPlayerManager>().GetLocalPlayer());

    /// <summary>One player's avatar as another one has it.</summary>
    public static NetworkPlayer? Seen(TestGame by, TestGame player) =>
        by.In(() => by.Bean<IPlayersIdManager>().GetPlayerInstance(player.Bean<IPlayersIdManager>().GetLocalPlayerId()));

    public static void Press(TestGame game, InputType input, float value = 1) => game.In(() => game.Bean<IInputManager>().RaiseInputEvent(input, value));

    public void Dispose() => Room.Dispose();

    private static bool IsIn(TestGame game, string scene) => game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;
}

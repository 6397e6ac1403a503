using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>The real services of the application, with an empty world.</summary>
public sealed class RealStartTests
{
    [Fact]
    public void A_friend_joins_and_the_loading_screens_open_and_close()
    {
        using var room = TestRoom.Apart(2, engine =>
        {
            GameContent.AddTo(engine);
            if (!engine.Scenes.Knows("GameScene"))
                engine.Scenes.Register("GameScene", s => s.Object("Context", o => o.With<SceneContext>()));
            engine.Scenes.Load("GlobalContext");
        });
        room.Step();
        // Players who have played before go straight to the menu.
        for (var i = 0; i < room.Count; i++)
            foreach (var key in new[] { GameStartUIController.IntroStartedKey, GameStartUIController.FirstLookDoneKey })
                room[i].Global<IPreferenceManager>().SaveValue(key, true);
        room.Until(() => In(room[0], "MenuScene") && In(room[1], "MenuScene"));
        room.Step(20);
        room[0].Start(GameStartType.Master);
        Assert.True(room[0].Global<ILoadingUIController>().IsOpen());
        room.Until(() => In(room[0], "GameScene"));
        room[1].Start(GameStartType.Client, room[0].Global<IGameIdManager>().GetCurrentGameId());
        room.Until(() => In(room[1], "GameScene"));
        room.Step(100);
        Assert.True(In(room[0], "GameScene") && room[0].Engine.Rooms.Players.Count == 2);
        Assert.NotNull(room[1].Global<IRoomPropertiesManager>().GetProperty<string>(GameStartManager.WorldIdPreferenceKey));
        room[1].In(room[1].Global<IGameStartManager>().ExitGame);
        room.Until(() => In(room[1], "MenuScene") && !room[1].Global<ILoadingUIController>().IsOpen());
    }

    private static bool In(TestGame game, string scene) => game.Engine.Scenes.Active is { IsLoaded: true } active && active.Name == scene;
}

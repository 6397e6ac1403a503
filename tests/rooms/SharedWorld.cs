using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Global.CryptographyManager;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.JSON;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Tests.Rooms;

/// <summary>A menu, and a game scene in which all players share some crates.</summary>
internal static class SharedWorld
{
    public static void Prepare(GameEngine engine)
    {
        engine.Scenes.Register("GlobalContext", s => s
            .Object("Services", o => o
                .With<LoadSceneManager>(loader => loader.SceneInfos =
                [
                    new("MenuScene", SceneContextType.Local), new("GameScene", SceneContextType.Local, IsGameScene: true),
                ])
                .With<MainThreadExecutor>().With<SerializationKeyBuilder>().With<JSONSerializer>().With<CryptographyManager>()
                .With<PreferenceManager>().With<CloudPreferenceManager>().With<RoomPropertiesManager>()
                .With<GameStartManager>().With<GameIdManager>().With<WorldIdManager>().With<ChangeModeManager>())
            .Object("Context", o => o.With<GlobalContext>(context => (context.IsTestContext, context.SceneToLoad) = (true, "MenuScene"))));
        engine.Scenes.Register("MenuScene", s => s.Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true)));
        engine.Scenes.Register("GameScene", s => s
            .Object("Crates", o => o.With<Crates>())
            .Object("Context", o => o.With<SceneContext>(context => context.IsTestContext = true)));
        engine.Scenes.Load("GlobalContext");
    }

    public static T Global<T>(this TestGame game) where T : class => game.In(() => GlobalContext.Instance.GetBean<T>());

    /// <summary>Starts a game for a player who knows what the lessons teach.</summary>
    public static void Start(this TestGame game, GameStartType type, string room = "") => game.In(() =>
    {
        game.Global<IPreferenceManager>().SaveValue(TutorialManager.PassedKey, true);
        game.Global<IGameStartManager>().StartGame(type, room);
    });

    public static TestRoom InMenu(int players)
    {
        var room = TestRoom.Apart(players, Prepare);
        room.Until(() => Enumerable.Range(0, players).All(i => IsInMenu(room[i])));
        room.Step(20);
        return room;
    }

    public static bool IsInMenu(TestGame game) => game.Engine.Scenes.Active is { Name: "MenuScene", IsLoaded: true };

    /// <summary>Hosts a game and returns its code.</summary>
    public static string Host(TestGame game, TestRoom room)
    {
        game.Start(GameStartType.Master);
        room.Until(() => CratesOf(game) is not null && game.Engine.Rooms.InRoom);
        room.Settle();
        return game.Global<IGameIdManager>().GetCurrentGameId();
    }

    /// <summary>Returns the crates of the game scene, or null in other scenes.</summary>
    public static Crates? CratesOf(TestGame game) =>
        game.Engine.Scenes.Active is { Name: "GameScene", IsLoaded: true } ? game.Bean<Crates>() : null;

    /// <summary>Collects the messages about failed starts that the player gets from now on.</summary>
    public static List<GameStartEventParameters> Errors(TestGame game)
    {
        var errors = new List<GameStartEventParameters>();
        game.Global<IGameStartManager>().AddListener<GameStartErrorEvent>(errors.Add, EventContextType.Global);
        return errors;
    }
}

public sealed class Crate : IHaveId<string>, ISyncEntity
{
    public string id = "";
    public int apples;
    public bool isVoid;

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => isVoid;

    public bool IsPrefSave() => apples >= 0;
}

[Singleton]
public sealed class Crates : Component, IBean, IPostResolved, IRoomPropertiesSynchronizer<Crate>
{
    [Inject] private readonly SceneContext context = null!;

    private RoomPropertiesMultySync<Crate> sync = null!;

    public RoomPropertiesMultySync<Crate> Sync => sync;

    public List<string> Told { get; } = [];

    /// <summary>What the owner does as soon as it is told something, by the text that it notes.</summary>
    public Dictionary<string, Action> Then { get; } = [];

    public void PostResolved()
    {
        BinarySerializer.RegisterCustomNetworkType<Crate>(200);
        RoomPropertiesMultySync<Crate>.Start(out sync, context, this, "cr", "crates", "crates-cloud");
        if (context.GetBean<IPreferenceManager>().LoadValue("crates are broken", false))
            throw new InvalidOperationException("A crate is broken.");
    }

    public void PostConstruct(Crate t) => Note($"+{t.id} {t.apples}");

    public void PreDestroy(Crate t) => Note($"-{t.id} {t.apples}");

    public void UpdateExists(Crate oldT, Crate newT) => Told.Add($"{newT.id} {oldT.apples}->{newT.apples}");

    public bool CheckConcurrentRequest(Crate[]? ts)
    {
        Then.GetValueOrDefault("check")?.Invoke();
        return ts?.All(expected => Sync.GetCache().TryGetValue(expected.id, out var held) && held.apples == expected.apples) != false;
    }

    public void ExecuteConcurrentRequest(Crate[] ts)
    {
        Sync.DefaultExecuteRequest(ts);
        Then.GetValueOrDefault("execute")?.Invoke();
    }

    /// <summary>Asks the host for the apples of a crate.</summary>
    public void Take(string id, Action<bool> answer) =>
        Sync.ConcurrentChange([Sync.GetCache()[id]], [new Crate { id = id, isVoid = true }], answer);

    protected override void OnDestroyed() => sync?.Stop();

    private void Note(string what)
    {
        Told.Add(what);
        Then.GetValueOrDefault(what)?.Invoke();
    }
}

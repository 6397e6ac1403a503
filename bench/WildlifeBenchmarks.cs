using System.Diagnostics;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Rooms;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Bench;

/// <summary>Measures four players of the real game who stand together, surrounded by creatures of all kinds.</summary>
internal static class WildlifeBenchmarks
{
    private const int Players = 4;
    private const int CreaturesEach = 15;
    private const int Frames = 500;

    [Benchmark]
    public static IEnumerable<Figure> Creatures()
    {
        var time = 0.0;
        var network = new Tally(new LocalNetwork(() => time, RoomsLimits.None));
        var games = Enumerable.Range(0, Measure.Many(Players)).Select(_ => new GameEngine(new() { RoomsNetwork = network })).ToArray();
        foreach (var game in games)
        {
            var code = game == games[0] ? "" : In(games[0], () => GlobalContext.Instance.GetBean<IGameIdManager>().GetCurrentGameId());
            In(game, () => Enter(game, code));
        }
        Run(Measure.Many(200));
        var (calm, silence) = Run(Measure.Many(Frames));
        for (var i = 0; i < games.Length; i++)
            In(games[i], () => Populate(i));
        Run(Measure.Many(200));
        var (lively, sent) = Run(Measure.Many(Frames));
        foreach (var game in games)
            game.Dispose();
        yield return new($"{Players * CreaturesEach} creatures near {Players} players, a frame of each", lively - calm, "ms", 1);
        yield return new("The same, sent by each player in a second", (sent - silence) / Players / 1000.0, "KB", 4);

        T In<T>(GameEngine game, Func<T> code)
        {
            using (game.Enter())
                return code();
        }

        bool Enter(GameEngine game, string code)
        {
            GameContent.AddTo(game);
            game.Scenes.Load("GlobalContext");
            Run(2);
            KnownPlayer.SkipFirstRun();
            Until(() => game.Scenes.Active.Name == "MenuScene");
            Run(30);
            GlobalContext.Instance.GetBean<IGameStartManager>()
                .StartGame(code.Length == 0 ? GameStartType.Master : GameStartType.Client, code);
            Until(() => game.Scenes.Active is { Name: "GameScene", IsLoaded: true }
                && SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer()?.GetRigidbody().IsKinematic == false);
            SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer()!.SetFreezeHP(true);
            return true;
        }

        void Until(Func<bool> condition)
        {
            for (var i = 0; !condition(); i++)
            {
                if (i > 10_000)
                    throw new TimeoutException("The game does not start.");
                Run(1);
                Thread.Yield();
            }
        }

        // Returns the median time of one game's frame, and the bytes that all games have sent in a second.
        (double Milliseconds, double Bytes) Run(int frames)
        {
            network.Sent = 0;
            var times = new List<double>(frames * Players);
            for (var i = 0; i < frames; i++)
            {
                time += GameClock.PhysicsStep;
                foreach (var game in games)
                {
                    var start = Stopwatch.GetTimestamp();
                    game.Step(GameClock.PhysicsStep);
                    times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
            }
            return (times.Order().ElementAt(times.Count / 2), network.Sent / (frames * GameClock.PhysicsStep));
        }
    }

    /// <summary>Places creatures around the players. Some of them have noticed a player, most have not.</summary>
    private static bool Populate(int player)
    {
        var kinds = SelectiveStringTagsContainer.MobTypes;
        for (var i = 0; i < CreaturesEach; i++)
        {
            var place = Vector3.Transform(new(0, 0, 9 + i % 6 * 2.5f), Maths.Yaw((i * Players + player) * 137.5f));
            SceneContext.Instance.GetBean<ITerrainManager>().TryGetPointOnTerrain(place, out place);
            SceneContext.Instance.GetBean<IMobManager>().SpawnMobManually(kinds[i % kinds.Count], place, Maths.Yaw(i * 77));
        }
        return true;
    }

    private sealed class Tally(IRoomsNetwork network) : IRoomsNetwork
    {
        public long Sent { get; set; }

        public ILink Connect(bool mayHost) => new Line(this, network.Connect(mayHost));

        private sealed class Line(Tally tally, ILink link) : ILink
        {
            public LinkEnd? Ended => link.Ended;

            public void Send(ReadOnlySpan<byte> message, bool reliable)
            {
                tally.Sent += message.Length;
                link.Send(message, reliable);
            }

            public byte[]? Receive() => link.Receive();

            public void Dispose() => link.Dispose();
        }
    }
}

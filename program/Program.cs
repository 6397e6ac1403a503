using System.Diagnostics;
using System.Runtime.InteropServices;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Program;
using Drelan.Rooms.Udp;

var measures = args is [Pace.Option, ..];
var way = args.ElementAtOrDefault(1) ?? "1";
if (measures && !Pace.IsWay(way))
{
    Console.Error.WriteLine($"{Pace.Option} takes minutes or \"{Pace.Village}\", not '{way}'.");
    return 2;
}
using var rooms = new UdpNetwork(RoomsAddress.FromEnvironment());
using var window = new GameWindow();
var options = new EngineOptions
{
    Headless = false,
    Window = window,
    SaveFolder = measures ? null : SaveFolders.Default,
    RoomsNetwork = rooms,
    WaitsForWork = false,
#if DEBUG
    DevelopmentBuild = true,
#else
    DevelopmentBuild = false,
#endif
    Seed = Environment.TickCount,
    UtcNow = () => DateTime.UtcNow,
    LogSink = entry => Console.Error.WriteLine($"{entry.Level}: {entry}"),
};
var saved = new TaskCompletionSource();
var clock = Stopwatch.StartNew();
var before = 0.0;
Pace? pace = null;

// Each of these takes a third of a second, so they happen side by side: the window opens, the game begins, and what the first
// picture needs is drawn once.
var rehearsing = OnOwnThread(() => new Rehearsal(window));
var beginning = OnOwnThread(Begin);
GameContent.Prepare();
window.Open(options);
using (var rehearsal = rehearsing.GetAwaiter().GetResult())
    rehearsal.Draw();
using var engine = beginning.GetAwaiter().GetResult();
using var visit = engine.Enter();
engine.Module<Screen>().Show();
engine.Module<Presenter>().Shown += Prepare;

// Closing the window or the terminal and both signals take the same way out: the frame in hand ends, then everything is told to save.
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

if (pace is not null)
    pace.Run(way);
while (pace is null && engine.Running)
    Step(engine);
// While the signals are still held off: a terminal that closes sends more than one.
engine.Dispose();
saved.SetResult();
return 0;

// While the player looks at the first picture, and not before: all cores draw that one.
void Prepare()
{
    engine.Module<Presenter>().Shown -= Prepare;
    _ = GameSounds.Prepare();
    if (Environment.ProcessorCount >= 4)
        _ = Task.Run(Rehearsal.EnterWorld);
}

// Plays up to where somebody has to see or do something: the menu, or what has to be agreed to before.
GameEngine Begin()
{
    var game = new GameEngine(options);
    using var stay = game.Enter();
    if (measures)
        pace = new(game, () => Step(game));
    GameContent.AddTo(game);
    game.Scenes.Load(GameContent.FirstScene);
    // The first scene thinks for a frame before it asks for the next.
    for (var quiet = 0; quiet < 2; quiet = game.Scenes.AreLoading ? 0 : quiet + 1)
        Step(game);
    game.Module<UserInterface>().PaintAhead();
    return game;
}

// The threads of the pool have enough to do.
static Task<T> OnOwnThread<T>(Func<T> work) => Task.Factory.StartNew(work, TaskCreationOptions.LongRunning);

void Step(GameEngine game)
{
    var now = clock.Elapsed.TotalSeconds;
    game.Step(now - before);
    before = now;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    engine.Quit();
    // Windows ends the program as soon as this returns.
    saved.Task.Wait(TimeSpan.FromSeconds(10));
}

using System.Diagnostics;
using System.Runtime.InteropServices;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Program;
using Drelan.Rooms.Udp;

const string Usage = """
    ./play [--pace [MINUTES | village]]

    Starts Kesh.
      --pace MINUTES   plays by itself for so long, or for one minute, and prints frame times and memory use
      --pace village   measures a village of 2,000 pieces
      --help           prints this text

    Environment variables:
      KESH_ROOMS       address of the server for playing together, such as 192.168.0.5
      KESH_SAVES       another folder for the saves
    """;

if (args.Contains("--help"))
{
    Console.WriteLine(Usage);
    return 0;
}
var measures = args is [PerformanceRun.Option, ..];
if (args.ElementAtOrDefault(measures ? 2 : 0) is { } unknown)
    return Refuse($"There is no option '{unknown}'. --help lists all options.");
var way = args.ElementAtOrDefault(1) ?? "1";
if (measures && !PerformanceRun.IsWay(way))
    return Refuse($"{PerformanceRun.Option} needs a number of minutes or \"{PerformanceRun.Village}\", not '{way}'.");
var server = Environment.GetEnvironmentVariable(RoomsAddress.Variable);
if (RoomsAddress.Parse(server) is not { } address)
    return Refuse($"{RoomsAddress.Variable} must be an address such as 192.168.0.5:{RoomsAddress.DefaultPort}, not '{server}'.");
using var rooms = new UdpNetwork(address);
using var window = new GameWindow();
var options = new EngineOptions
{
    Headless = false,
    Window = window,
    Icon = WindowIcon.Draw(),
    SaveFolder = measures ? null : SaveFolders.Default,
    RoomsNetwork = rooms,
    WaitsForWork = false,
#if DEBUG
    DevelopmentBuild = true,
    LogSink = Print,
#else
    DevelopmentBuild = false,
    // The other entries only help developers, and would hide what a player has to know.
    LogSink = entry =>
    {
        if (entry.Level != LogLevel.Info)
            Print(entry);
    },
#endif
    Seed = Environment.TickCount,
    UtcNow = () => DateTime.UtcNow,
};
var saved = new TaskCompletionSource();
var clock = Stopwatch.StartNew();
var before = 0.0;
var framesShown = 0;
PerformanceRun? performanceRun = null;

// Each of these takes a third of a second, so they happen at the same time: the window opens, the game starts, and what the first
// frame needs is drawn once.
var warmingUp = OnOwnThread(() => new Warmup(window));
var beginning = OnOwnThread(Begin);
GameContent.Prepare();
window.Open(options);
using (var warmup = warmingUp.GetAwaiter().GetResult())
    warmup.Draw();
using var engine = beginning.GetAwaiter().GetResult();
using var visit = engine.Enter();
engine.Module<Screen>().Show();
engine.Module<Presenter>().Shown += Prepare;

// Closing the window or the terminal, and both signals, end the program in the same way: the current frame ends, then everything is saved.
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

if (performanceRun is not null)
    performanceRun.Run(way);
while (performanceRun is null && engine.Running)
    Step(engine);
// Happens while the signals are still held off, as a closing terminal sends more than one.
engine.Dispose();
saved.SetResult();
return 0;

static void Print(LogEntry entry) => Console.Error.WriteLine($"{entry.Level}: {entry}");

static int Refuse(string why)
{
    Console.Error.WriteLine(why);
    return 2;
}

// Runs when two frames have been shown, and not earlier, as they need all cores. The menu's scenery is first drawn in the second one.
void Prepare()
{
    if (++framesShown < 2)
        return;
    engine.Module<Presenter>().Shown -= Prepare;
    _ = GameSounds.Prepare();
    if (Environment.ProcessorCount >= 4)
        _ = Task.Run(Warmup.EnterWorld);
}

// Runs the game up to the first screen on which the player has to do something: the menu, or the consent before it.
GameEngine Begin()
{
    var game = new GameEngine(options);
    using var stay = game.Enter();
    if (measures)
        performanceRun = new(game, () => Step(game));
    GameContent.AddTo(game);
    game.Scenes.Load(GameContent.FirstScene);
    // The first scene takes a frame before it asks for the next one.
    for (var quiet = 0; quiet < 2; quiet = game.Scenes.AreLoading ? 0 : quiet + 1)
        Step(game);
    game.Module<UserInterface>().PaintAhead();
    return game;
}

// Runs work on a thread of its own, as the threads of the pool are busy.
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
    // Windows ends the program as soon as this handler returns.
    saved.Task.Wait(TimeSpan.FromSeconds(10));
}

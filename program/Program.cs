using System.Diagnostics;
using System.Runtime.InteropServices;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Program;
using Drelan.Rooms.Udp;

var measures = args is [Pace.Option, ..];
GameContent.Prepare();
using var rooms = new UdpNetwork(RoomsAddress.FromEnvironment());
using var engine = new GameEngine(new EngineOptions
{
    Headless = false,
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
});

// Closing the window and both signals take the same way out: the frame in hand ends, then everything is told to save.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);

var clock = Stopwatch.StartNew();
var before = 0.0;
using (engine.Enter())
{
    GameContent.AddTo(engine);
    _ = GameSounds.Prepare();
    engine.Scenes.Load(GameContent.FirstScene);
    if (measures)
        new Pace(engine, Step).Run(args.ElementAtOrDefault(1) ?? "1");
    else
        while (engine.Running)
            Step();
}

void Step()
{
    var now = clock.Elapsed.TotalSeconds;
    engine.Step(now - before);
    before = now;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    engine.Quit();
}

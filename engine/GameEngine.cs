namespace Drelan.Engine;

/// <summary>
/// One running game. It holds everything that game needs, so one process can run many side by side;
/// whoever is called from inside a game finds it through <see cref="Current"/>.
/// </summary>
public sealed class GameEngine : IDisposable
{
    private static readonly AsyncLocal<GameEngine?> current = new();

    /// <summary>Seconds without a new picture that nobody minds while something loads. Each picture makes the loading longer.</summary>
    private const double LongestWait = 0.1;

    private readonly List<EngineModule> modules = [];
    private Physics? physics;
    private bool disposed;

    public GameEngine(EngineOptions? options = null)
    {
        Options = options ?? new EngineOptions();
        Log = new Log(Options.LogSink);
        Clock = new GameClock(Options);
        Random = new Random(Options.Seed);
        Objects = new ObjectLoop(this);
        Routines = new RoutineRunner(this);
        Templates = new Templates();
        Scenes = new Scenes(this);
        Background = new BackgroundWork(this);
        using (Enter())
            foreach (var module in EngineModules.Create(this))
                Add(module);
    }

    /// <summary>The game that the current thread or task belongs to.</summary>
    public static GameEngine Current => current.Value
        ?? throw new InvalidOperationException("No game runs on this thread. Call GameEngine.Enter first.");

    public EngineOptions Options { get; }

    public Log Log { get; }

    public GameClock Clock { get; }

    public FrameWork Work { get; } = new();

    public Scenes Scenes { get; }

    public Templates Templates { get; }

    public BackgroundWork Background { get; }

    public Layers Layers { get; } = new();

    /// <summary>Chances of the game, for its own thread.</summary>
    public Random Random { get; }

    public Physics Physics => physics ??= Module<Physics>();

    /// <summary>False once the game has been asked to quit.</summary>
    public bool Running { get; private set; } = true;

    internal ObjectLoop Objects { get; }

    internal RoutineRunner Routines { get; }

    /// <summary>Told once before everything is destroyed, whichever way the game ends. The last moment to save.</summary>
    public event Action? Quitting;

    /// <summary>Told before each picture that is shown in the middle of long work, with the seconds since the one before.</summary>
    public event Action<float>? Waiting;

    /// <summary>Makes this game the current one until the result is disposed.</summary>
    public Visit Enter() => new(this);

    /// <summary>The module of type <typeparamref name="T"/>; throws when this game was made without it.</summary>
    public T Module<T>() where T : class
    {
        foreach (var module in modules)
            if (module is T found)
                return found;
        throw new InvalidOperationException($"This game has no {typeof(T).Name}.");
    }

    /// <summary>Runs exactly one frame.</summary>
    /// <param name="seconds">Time since the frame before, unscaled.</param>
    public void Step(double seconds)
    {
        ObjectDisposedException.ThrowIf(disposed, this);
        using var visit = Enter();
        Work.Begin();
        Clock.BeginFrame(seconds);
        Background.HandOver();
        Scenes.CarryOutRequests();
        foreach (var module in modules)
            module.BeginFrame();
        Objects.RunStarts();
        while (Clock.BeginPhysicsStep())
            RunPhysicsStep();
        Clock.EndPhysicsSteps();
        Objects.RunStarts();
        Objects.Updates.Run();
        Routines.RunFrame();
        Work.Was(FramePart.Game);
        foreach (var module in modules)
            module.Animate();
        Work.Was(FramePart.Animation);
        Objects.LateUpdates.Run();
        foreach (var module in modules)
            module.EndFrame();
        Objects.DestroyWaiting();
        Work.Was(FramePart.Game);
        Draw();
        Work.Was(FramePart.Showing);
    }

    /// <summary>A <see cref="Curtain"/> hides the world. Nobody feels what a frame takes, only how many of them it takes until it goes.</summary>
    public bool IsCurtainDrawn => Module<Renderer>().Curtains > 0;

    /// <summary>The picture that is being drawn is one of <see cref="ShowWaiting"/>.</summary>
    internal bool IsWaiting { get; private set; }

    /// <summary>
    /// Long work behind a <see cref="Curtain"/> calls this between its parts: a picture is shown when the last one is old. Nothing
    /// of the game goes on for it but what listens to <see cref="Waiting"/>.
    /// </summary>
    public void ShowWaiting()
    {
        var age = Module<Presenter>().Age;
        if (age < LongestWait || !IsCurtainDrawn)
            return;
        Waiting?.Invoke((float)age);
        IsWaiting = true;
        Draw();
        IsWaiting = false;
    }

    /// <summary>Asks the game to end: the frame in hand is finished, then whoever runs the engine disposes it.</summary>
    public void Quit() => Running = false;

    public void Dispose()
    {
        if (disposed)
            return;
        Running = false;
        using var visit = Enter();
        AnnounceQuitting();
        Scenes.DestroyAll();
        disposed = true;
        for (var i = modules.Count - 1; i >= 0; i--)
            modules[i].Dispose();
    }

    internal void Add(EngineModule module)
    {
        modules.Add(module);
        module.Added();
    }

    private void RunPhysicsStep()
    {
        Objects.RunStarts();
        Objects.PhysicsSteps.Run();
        Work.Was(FramePart.Game);
        foreach (var module in modules)
            module.StepPhysics(GameClock.PhysicsStep);
        Work.Was(FramePart.Physics);
        Routines.RunPhysicsStep();
    }

    private void Draw()
    {
        // The picture from before is there when the window comes back.
        if (Module<Screen>().IsMinimised)
            return;
        foreach (var module in modules)
            module.Draw();
    }

    private void AnnounceQuitting()
    {
        foreach (var listener in Quitting?.GetInvocationList() ?? [])
            Log.Guard(null, (Action)listener);
    }

    /// <summary>Ends the stay in a game begun with <see cref="Enter"/>.</summary>
    public readonly struct Visit : IDisposable
    {
        private readonly GameEngine? before;
        private readonly bool changed;

        internal Visit(GameEngine engine)
        {
            before = current.Value;
            changed = before != engine;
            // Setting an AsyncLocal allocates, so a game that runs alone sets it once.
            if (changed)
                current.Value = engine;
        }

        public void Dispose()
        {
            if (changed)
                current.Value = before;
        }
    }
}

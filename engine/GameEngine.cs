namespace Drelan.Engine;

/// <summary>
/// One running game. All state of a game belongs to its engine, so one process can run many games side by side. Code that a game calls
/// finds its engine through <see cref="Current"/>.
/// </summary>
public sealed class GameEngine : IDisposable
{
    private static readonly AsyncLocal<GameEngine?> current = new();

    /// <summary>Longest time between two pictures while the game loads, in seconds. Each picture makes loading take longer.</summary>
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

    /// <summary>The game that the current thread or task belongs to. Throws if there is none.</summary>
    public static GameEngine Current => current.Value
        ?? throw new InvalidOperationException("No game runs on this thread. Call GameEngine.Enter first.");

    public EngineOptions Options { get; }

    public Log Log { get; }

    public GameClock Clock { get; }

    public FrameTimings Work { get; } = new();

    public Scenes Scenes { get; }

    public Templates Templates { get; }

    public BackgroundWork Background { get; }

    public Layers Layers { get; } = new();

    /// <summary>Random numbers for the game's rules. Only for the game's main thread.</summary>
    public Random Random { get; }

    public Physics Physics => physics ??= Module<Physics>();

    /// <summary>False once the game has been asked to quit.</summary>
    public bool Running { get; private set; } = true;

    internal ObjectLoop Objects { get; }

    internal RoutineRunner Routines { get; }

    /// <summary>Raised once before all objects are destroyed, however the game ends. The last moment to save.</summary>
    public event Action? Quitting;

    /// <summary>Raised before each picture that <see cref="ShowLoadingFrame"/> shows, with the seconds since the last picture.</summary>
    public event Action<float>? LoadingFrame;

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
    /// <param name="seconds">Time since the last frame, unscaled.</param>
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
        Work.Add(FramePart.Game);
        foreach (var module in modules)
            module.Animate();
        Work.Add(FramePart.Animation);
        Objects.LateUpdates.Run();
        foreach (var module in modules)
            module.EndFrame();
        Objects.DestroyWaiting();
        Work.Add(FramePart.Game);
        Draw();
        Work.Add(FramePart.Showing);
    }

    /// <summary>Whether a <see cref="Curtain"/> hides the world. Single frames may then be slow: only total loading time counts.</summary>
    public bool IsCurtainDrawn => Module<Renderer>().Curtains > 0;

    /// <summary>Whether <see cref="ShowLoadingFrame"/> is drawing a picture right now.</summary>
    internal bool IsLoadingFrame { get; private set; }

    /// <summary>
    /// Shows a picture in the middle of long work, if a <see cref="Curtain"/> hides the world and the last picture is old. Call it between
    /// the parts of such work. No game code runs for this picture except the listeners of <see cref="LoadingFrame"/>.
    /// </summary>
    public void ShowLoadingFrame()
    {
        var age = Module<Presenter>().Age;
        if (age < LongestWait || !IsCurtainDrawn)
            return;
        LoadingFrame?.Invoke((float)age);
        IsLoadingFrame = true;
        Draw();
        IsLoadingFrame = false;
    }

    /// <summary>Asks the game to end. The current frame is finished; the code that runs the engine disposes it afterwards.</summary>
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
        Work.Add(FramePart.Game);
        foreach (var module in modules)
            module.StepPhysics(GameClock.PhysicsStep);
        Work.Add(FramePart.Physics);
        Routines.RunPhysicsStep();
    }

    private void Draw()
    {
        // A minimised window needs no new picture: it shows the last one when it comes back.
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

    /// <summary>Restores the previous <see cref="Current"/> game when it is disposed. Returned by <see cref="Enter"/>.</summary>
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

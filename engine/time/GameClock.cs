namespace Drelan.Engine;

/// <summary>The clocks of a game, in seconds. They advance once a frame. The physics steps of a frame cover its game time.</summary>
public sealed class GameClock(EngineOptions options)
{
    /// <summary>Length of a physics step, in seconds.</summary>
    public const float PhysicsStep = 0.02f;

    /// <summary>Longest time that a frame advances the game, in seconds. Slower frames count as this long: the game slows down.</summary>
    public const float LongestFrame = 0.33f;

    private double time;
    private double unscaledTime;
    private double realTime;
    private double sceneStart;
    private double physicsTime;
    private float frameDelta;
    private bool inPhysicsStep;

    /// <summary>Speed of game time: 1 is normal, 0 is paused. Doesn't affect unscaled and real time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Seconds of game time. Stands still while <see cref="Scale"/> is 0.</summary>
    public double Time => inPhysicsStep ? physicsTime : time;

    /// <summary>
    /// Game time for waves, in seconds. Starts again every nine hours, as large floats are inexact. Sine waves go on evenly then if their
    /// speeds, in radians a second, have at most three decimals.
    /// </summary>
    public float WaveTime => (float)(Time % (10_000 * Math.PI));

    /// <summary>Game time that this frame covers, in seconds. Inside a physics step, the length of the step.</summary>
    public float Delta => inPhysicsStep ? PhysicsStep : frameDelta;

    public double UnscaledTime => unscaledTime;

    public float UnscaledDelta { get; private set; }

    /// <summary>Seconds since the game was started, neither scaled nor limited.</summary>
    public double RealTime => realTime;

    /// <summary>Seconds of game time since a scene last replaced the others.</summary>
    public float SinceSceneLoaded => (float)(time - sceneStart);

    public long Frame { get; private set; }

    /// <summary>Where the picture of this frame lies between the last two physics steps, 0 to 1.</summary>
    public float BetweenSteps { get; private set; }

    /// <summary>The device's current time in UTC.</summary>
    public DateTime UtcNow => options.UtcNow?.Invoke() ?? options.StartTime.AddSeconds(realTime);

    internal bool InPhysicsStep => inPhysicsStep;

    /// <summary>Lets a game that begins now count as running for this many seconds already.</summary>
    internal void StartAt(double seconds) => time = unscaledTime = realTime = physicsTime = seconds;

    internal void BeginFrame(double seconds)
    {
        seconds = Math.Max(0, seconds);
        Frame++;
        realTime += seconds;
        UnscaledDelta = (float)Math.Min(seconds, LongestFrame);
        unscaledTime += UnscaledDelta;
        frameDelta = UnscaledDelta * Scale;
        time += frameDelta;
    }

    internal bool BeginPhysicsStep()
    {
        // Half a microsecond of slack: frames of exactly one step must not miss it by rounding.
        if (physicsTime + PhysicsStep > time + 5e-7)
            return false;
        physicsTime += PhysicsStep;
        return inPhysicsStep = true;
    }

    internal void EndPhysicsSteps()
    {
        inPhysicsStep = false;
        BetweenSteps = Math.Clamp((float)((time - physicsTime) / PhysicsStep), 0, 1);
    }

    internal void SceneLoaded() => sceneStart = time;
}

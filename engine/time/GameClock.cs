namespace Drelan.Engine;

/// <summary>A game's clocks, in seconds. They move once a frame; the physics steps of a frame fill the game time it covers.</summary>
public sealed class GameClock(EngineOptions options)
{
    /// <summary>Length of one physics step.</summary>
    public const float PhysicsStep = 0.02f;

    /// <summary>The longest frame the game is told of; a longer one is played shorter.</summary>
    public const float LongestFrame = 0.33f;

    private double time;
    private double unscaledTime;
    private double realTime;
    private double sceneStart;
    private double physicsTime;
    private float frameDelta;
    private bool inPhysicsStep;

    /// <summary>How fast game time runs: 1 as usual, 0 stands still. Unscaled and real time do not care.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game time: stands still while <see cref="Scale"/> is 0.</summary>
    public float Time => (float)(inPhysicsStep ? physicsTime : time);

    /// <summary>Length of this frame in game time; inside a physics step, the step's length.</summary>
    public float Delta => inPhysicsStep ? PhysicsStep : frameDelta;

    public float UnscaledTime => (float)unscaledTime;

    public float UnscaledDelta { get; private set; }

    /// <summary>Time since the game was started, never scaled nor capped.</summary>
    public double RealTime => realTime;

    /// <summary>Game time since the newest scene replaced the ones before.</summary>
    public float SinceSceneLoaded => (float)(time - sceneStart);

    public long Frame { get; private set; }

    /// <summary>How far drawing is between the last two physics steps, 0 to 1.</summary>
    public float BetweenSteps { get; private set; }

    /// <summary>The device's clock.</summary>
    public DateTime UtcNow => options.UtcNow?.Invoke() ?? options.StartTime.AddSeconds(realTime);

    internal bool InPhysicsStep => inPhysicsStep;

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

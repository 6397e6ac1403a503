using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Emits particles such as smoke, sparks or fireflies. Only their births are kept: the place of a particle follows from its age,
/// so nothing is simulated while nobody looks.
/// </summary>
public sealed class ParticleEmitter : Component
{
    private readonly Queue<Birth> births = new();
    private Renderer? renderer;
    private SeededRandom random = new(1);
    private float unemitted;
    private float played;

    public ParticleKind Kind { get; set; } = new();

    /// <summary>Whether the emitter starts by itself whenever it is enabled.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether a particle may begin at a place in the world. Null allows all places.</summary>
    public Func<Vector3, bool>? Allows { get; set; }

    /// <summary>Whether new particles are being emitted.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether there are any particles, also after <see cref="Stop"/>.</summary>
    public bool IsVisible => IsPlaying || births.Count > 0;

    internal Queue<Birth> Births => births;

    /// <summary>Starts from the beginning, with the burst.</summary>
    /// <param name="past">Seconds for which the emitter counts as playing already, so that smoke stands over a fire
    /// from the first picture on.</param>
    public void Play(float past = 0)
    {
        (IsPlaying, played, unemitted) = (true, 0, 0);
        Emit(Kind.Burst);
        const float step = 0.1f;
        for (var left = past; left > 0; left -= step)
            EmitOverTime(Math.Min(step, left), left);
    }

    /// <summary>Emits no more particles. Those that are in the air live on.</summary>
    public void Stop() => IsPlaying = false;

    public void Emit(int count)
    {
        for (var i = 0; i < count; i++)
            EmitOne(0);
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Emitters.Add(this);
        random = new((uint)SceneObject.Id);
        if (PlaysAtOnce)
            Play(Kind.Duration > 0 ? 0 : Kind.Life.Most);
    }

    protected override void OnUpdate()
    {
        var now = Engine.Clock.Time;
        while (births.TryPeek(out var oldest) && now - oldest.Time > Kind.Life.Most)
            births.Dequeue();
        if (IsPlaying)
            EmitOverTime(Engine.Clock.Delta, 0);
    }

    protected override void OnDisabled()
    {
        renderer?.Emitters.Remove(this);
        IsPlaying = false;
        births.Clear();
    }

    private void EmitOverTime(float seconds, float ago)
    {
        played += seconds;
        unemitted += Kind.Rate * seconds;
        for (; unemitted >= 1; unemitted--)
            EmitOne(ago);
        if (Kind.Duration > 0 && played >= Kind.Duration)
            Stop();
    }

    private void EmitOne(float ago)
    {
        var kind = Kind;
        var shift = new Vector3(random.Spread(kind.Box.X), random.Spread(kind.Box.Y), random.Spread(kind.Box.Z));
        var place = Transform.ToWorld(shift);
        if (Allows?.Invoke(place) == false)
            return;
        var velocity = Transform.ToWorldDirection(kind.Velocity) + random.Direction() * random.Next() * kind.Spread;
        births.Enqueue(
            new(place, velocity, Engine.Clock.Time - ago, random.Between(kind.Life.Least, kind.Life.Most), random.Next()));
    }

    /// <param name="Luck">Random number from 0 to 1, for everything that differs between particles.</param>
    internal readonly record struct Birth(Vector3 Place, Vector3 Velocity, double Time, float Life, float Luck);
}

using System.Numerics;

namespace Drelan.Engine;

/// <param name="Time">Share of the clip at which it happens, 0 to 1.</param>
/// <param name="Method">Name of the method that is called on the components of the animated object, if one has it.</param>
/// <param name="Argument">Handed over when the method takes one.</param>
public readonly record struct ClipEvent(float Time, string Method, object? Argument = null);

/// <param name="Time">Share of the clip, 0 to 1.</param>
/// <param name="Amount">The number that steers the state, such as how fast somebody wants to go.</param>
/// <param name="Side">The same to the right, for states that are steered both ways.</param>
public readonly record struct ClipMoment(float Time, float Amount, float Side, Rig Rig);

/// <summary>A movement: a moment in, a pose out. Clips keep no state, so all figures share them.</summary>
public abstract class Clip(string name, float length)
{
    public string Name { get; } = name;

    /// <summary>Seconds of one round, where the amount does not change it.</summary>
    public float Length { get; } = length;

    public bool Loops { get; init; }

    public IReadOnlyList<ClipEvent> Events { get; init; } = [];

    /// <summary>Root motion, in metres a second as the figure sees it.</summary>
    public Vector3 Travel { get; init; }

    public abstract void Sample(in ClipMoment moment, Span<float> pose);

    public virtual float RoundsPerSecond(in ClipMoment moment) => 1 / Length;

    public virtual Vector3 Velocity(in ClipMoment moment) => Travel;

    public override string ToString() => Name;
}

/// <summary>Fills a pose that holds <see cref="Pose.Standing"/>, for a time between 0 and 1.</summary>
public delegate void PoseFunction(float time, Span<float> pose);

/// <summary>A movement written as a formula.</summary>
public sealed class FormulaClip(string name, float length, PoseFunction formula) : Clip(name, length)
{
    /// <summary>Starts from all zeros, as animals and birds do.</summary>
    public bool FromZero { get; init; }

    public override void Sample(in ClipMoment moment, Span<float> pose)
    {
        if (FromZero)
            pose.Clear();
        else
            Pose.Standing.CopyTo(pose);
        formula(moment.Time, pose);
    }
}

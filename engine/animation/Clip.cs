using System.Numerics;

namespace Drelan.Engine;

/// <param name="Time">Share of the clip at which the event happens, 0 to 1.</param>
/// <param name="Method">Name of the method to call on the components of the animated object. No component needs to have it.</param>
/// <param name="Argument">Argument for methods that take one.</param>
public readonly record struct ClipEvent(float Time, string Method, object? Argument = null);

/// <param name="Time">Share of the clip, 0 to 1.</param>
/// <param name="Amount">Value of the parameter that steers the clip, such as a walking speed.</param>
/// <param name="Side">Value of the second parameter, for clips that are steered in two directions: positive to the right.</param>
public readonly record struct ClipMoment(float Time, float Amount, float Side, Rig Rig);

/// <summary>A movement that gives a pose for each moment. Clips keep no state, so all figures share them.</summary>
public abstract class Clip(string name, float length)
{
    public string Name { get; } = name;

    /// <summary>Seconds that one round takes, unless the clip overrides <see cref="RoundsPerSecond"/>.</summary>
    public float Length { get; } = length;

    public bool Loops { get; init; }

    public IReadOnlyList<ClipEvent> Events { get; init; } = [];

    /// <summary>Root motion in metres a second, in the figure's own space.</summary>
    public Vector3 Travel { get; init; }

    public abstract void Sample(in ClipMoment moment, Span<float> pose);

    public virtual float RoundsPerSecond(in ClipMoment moment) => 1 / Length;

    public virtual Vector3 Velocity(in ClipMoment moment) => Travel;

    public override string ToString() => Name;
}

/// <summary>Changes a prepared pose to that of the given time, which is a share of the clip from 0 to 1.</summary>
public delegate void PoseFunction(float time, Span<float> pose);

/// <summary>A clip that computes its poses by a function.</summary>
public sealed class FormulaClip(string name, float length, PoseFunction formula) : Clip(name, length)
{
    /// <summary>Whether the function gets a pose of all zeros, as for animals and birds, instead of <see cref="Pose.Standing"/>.</summary>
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

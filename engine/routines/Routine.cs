using System.Collections;

namespace Drelan.Engine;

/// <summary>A method of a component that goes on over several frames. It ends when its object is deactivated.</summary>
public sealed class Routine
{
    private readonly Component owner;
    private readonly int deactivations;
    private readonly Stack<IEnumerator> steps = new();
    private object? wait;
    private long waitingSince;
    private bool ended;

    internal Routine(Component owner)
    {
        this.owner = owner;
        deactivations = owner.SceneObject.Deactivations;
    }

    internal Routine(Component owner, IEnumerator first) : this(owner) => steps.Push(first);

    public bool IsRunning => !ended && !owner.IsGone && owner.SceneObject.Active && owner.SceneObject.Deactivations == deactivations;

    internal Component Owner => owner;

    public void Stop() => ended = true;

    /// <summary>Runs the routine up to its next wait, if the current one is over. No wait ends in the frame in which it began.</summary>
    internal void Resume(GameClock clock)
    {
        if (waitingSince < clock.Frame && IsWaitOver(clock))
            Run(clock);
    }

    internal void ResumeAfterPhysicsStep(GameClock clock)
    {
        if (wait == Wait.PhysicsStep)
            Run(clock);
    }

    internal void Run(GameClock clock)
    {
        wait = null;
        try
        {
            while (IsRunning && Advance(clock)) { }
        }
        catch (Exception exception)
        {
            ended = true;
            owner.Engine.Log.Fault(owner, exception);
        }
    }

    private bool Advance(GameClock clock)
    {
        if (!steps.TryPeek(out var step))
        {
            ended = true;
            return false;
        }
        if (!step.MoveNext())
        {
            steps.Pop();
            return true;
        }
        if (step.Current is IEnumerator inner)
        {
            steps.Push(inner);
            return true;
        }
        wait = step.Current;
        (wait as Wait)?.Begin(clock);
        waitingSince = clock.Frame;
        return false;
    }

    private bool IsWaitOver(GameClock clock) => wait switch
    {
        Wait condition => condition.IsOver(clock),
        Routine other => !other.IsRunning,
        _ => true,
    };
}

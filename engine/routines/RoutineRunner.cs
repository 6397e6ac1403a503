using System.Collections;

namespace Drelan.Engine;

/// <summary>Resumes a game's routines and makes its delayed calls.</summary>
internal sealed class RoutineRunner(GameEngine engine)
{
    private readonly List<Routine> routines = [];
    private readonly List<Call> calls = [];

    private readonly record struct Call(double Due, Routine Routine, Action Action);

    public Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!routine.IsRunning)
            engine.Log.Warning("A routine can't run on an inactive object.", owner);
        routine.Run(engine.Clock);
        if (routine.IsRunning)
            routines.Add(routine);
        return routine;
    }

    public Routine After(Component owner, float seconds, Action action)
    {
        var call = new Call(engine.Clock.Time + seconds, new Routine(owner), action);
        var at = calls.Count;
        while (at > 0 && calls[at - 1].Due > call.Due)
            at--;
        calls.Insert(at, call);
        return call.Routine;
    }

    public void StopAll(Component owner)
    {
        foreach (var routine in routines)
            if (routine.Owner == owner)
                routine.Stop();
        foreach (var call in calls)
            if (call.Routine.Owner == owner)
                call.Routine.Stop();
    }

    public void RunFrame()
    {
        MakeCalls();
        var count = routines.Count;
        for (var i = 0; i < count; i++)
            routines[i].Resume(engine.Clock);
        routines.RemoveAll(static routine => !routine.IsRunning);
    }

    public void RunPhysicsStep()
    {
        var count = routines.Count;
        for (var i = 0; i < count; i++)
            routines[i].ResumeAfterPhysicsStep(engine.Clock);
    }

    private void MakeCalls()
    {
        while (calls.Count > 0 && calls[0].Due <= engine.Clock.Time + 1e-6)
        {
            var call = calls[0];
            calls.RemoveAt(0);
            if (!call.Routine.IsRunning)
                continue;
            call.Routine.Stop();
            engine.Log.Guard(call.Routine.Owner, call.Action);
        }
    }
}

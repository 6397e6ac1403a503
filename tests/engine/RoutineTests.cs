using System.Collections;

namespace Drelan.Kesh.Tests.Engine;

public sealed class RoutineTests
{
    private sealed class Worker : Component;

    [Fact]
    public void Routines_wait_for_the_yielded_value()
    {
        using var game = new TestGame();
        var told = new List<string>();
        var worker = game.In(() => game.Engine.Scenes.Active.Add(new SceneObject("worker")).Add<Worker>());
        game.In(() => worker.StartRoutine(Work()));
        Assert.Equal(["begin"], told);
        game.Step();
        Assert.Equal(["begin", "frame", "inner"], told);
        game.Engine.Clock.Scale = 0;
        game.Step(60);
        Assert.Equal("real", told[^1]);
        game.Engine.Clock.Scale = 1;
        game.Step(49);
        Assert.Equal("real", told[^1]);
        game.Step();
        Assert.Equal("game", told[^1]);
        game.Step();
        Assert.Equal("step", told[^1]);
        game.In(() => worker.SceneObject.SetActive(false));
        game.In(() => worker.SceneObject.SetActive(true));
        game.Step(2);
        Assert.Equal("step", told[^1]);

        IEnumerator Work()
        {
            told.Add("begin");
            yield return null;
            told.Add("frame");
            yield return Inner();
            told.Add("real");
            yield return Wait.Seconds(1);
            told.Add("game");
            yield return Wait.PhysicsStep;
            told.Add("step");
            yield return null;
            told.Add("after its object slept");
        }

        IEnumerator Inner()
        {
            told.Add("inner");
            yield return Wait.RealSeconds(1);
        }
    }

    [Fact]
    public void Delayed_calls_that_are_due_together_keep_their_order()
    {
        using var game = new TestGame();
        var told = new List<int>();
        game.In(() =>
        {
            var worker = game.Engine.Scenes.Active.Add(new SceneObject("worker")).Add<Worker>();
            worker.After(0.2f, () => told.Add(3));
            worker.After(0.1f, () => told.Add(1));
            worker.After(0.1f, () => told.Add(2));
            worker.After(0.1f, () => told.Add(0)).Stop();
        });
        game.Step(1, 0.3);
        Assert.Equal([1, 2, 3], told);
    }
}

using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;

namespace Drelan.Kesh.Tests.Services.Threads;

public sealed class ExecutorTests : IDisposable
{
    private readonly TestGame game = TestGame.WithBeans(
        o => o
            .With<LoadSceneManager>(loader => loader.SceneInfos = [new("Forest", SceneContextType.Local)])
            .With<MainThreadExecutor>()
            .With<ExternalThreadExecuter>(),
        options: new() { WaitsForWork = false });

    private readonly List<string> done = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void At_most_five_actions_run_in_a_frame_and_those_of_the_scene_first()
    {
        var executor = game.Bean<IMainThreadExecutor>();
        for (var i = 0; i < 2; i++)
            executor.RunGlobal(() => done.Add("g"));
        executor.Run(() => throw new InvalidOperationException("This one fails."));
        for (var i = 0; i < 6; i++)
            executor.Run(() => done.Add("s"));

        game.Step();
        Assert.Equal("ssss", string.Concat(done));
        game.Step();
        Assert.Equal("ssssssgg", string.Concat(done));
        Assert.Equal(["This one fails."], game.TakeErrors());
    }

    [Fact]
    public void Actions_of_a_scene_are_dropped_when_it_unloads()
    {
        game.Engine.Scenes.Register("Forest", _ => { });
        game.Engine.Scenes.Load("Forest", LoadMode.Additive);
        game.Step();
        game.Engine.Scenes.Unload("Forest");
        game.Bean<IMainThreadExecutor>().Run(() => done.Add("scene"));
        game.Bean<IMainThreadExecutor>().RunGlobal(() => done.Add("global"));
        game.Step();

        Assert.Equal(["global"], done);
    }

    [Fact]
    public void Tasks_of_the_application_run_before_those_of_the_scene()
    {
        var worker = game.Bean<IExternalThreadExecuter>();
        using var gate = new ManualResetEventSlim();
        using var finished = new CountdownEvent(2);
        worker.Run(_ => gate.Wait(10_000), EventContextType.Global);
        foreach (var context in new[] { EventContextType.Scene, EventContextType.Global })
            worker.Run(_ =>
            {
                done.Add($"{context}");
                finished.Signal();
            }, context);
        gate.Set();
        Assert.True(finished.Wait(10_000));

        Assert.Equal(["Global", "Scene"], done);
    }

    [Fact]
    public void Tasks_run_one_by_one_and_are_cancelled_when_the_scene_unloads()
    {
        var worker = game.Bean<IExternalThreadExecuter>();
        using var begun = new ManualResetEventSlim();
        using var finished = new ManualResetEventSlim();
        worker.Run(info =>
        {
            done.Add($"{info.IsSceneChanged()}");
            begun.Set();
            SpinWait.SpinUntil(info.IsSceneChanged);
        }, EventContextType.Scene);
        Assert.True(begun.Wait(10_000));

        game.Engine.Scenes.Register("Forest", _ => { });
        game.Engine.Scenes.Load("Forest", LoadMode.Additive);
        game.Step();
        worker.Run(_ => done.Add("never"), EventContextType.Scene);
        game.Engine.Scenes.Unload("Forest");
        game.Step();
        worker.Run(info => done.Add($"scene {info.IsSceneChanged()}"), EventContextType.Scene);
        worker.Run(_ => finished.Set(), EventContextType.Scene);
        Assert.True(finished.Wait(10_000));

        Assert.Equal(["False", "scene False"], done);
    }
}

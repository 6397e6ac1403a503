using System.Runtime.CompilerServices;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.EventController.Test;
using Drelan.Kesh.Global.LoadScene;
using NSubstitute;

namespace Drelan.Kesh.Tests.Core.Events;

public sealed class EventControllerTests
{
    private readonly EventController<TestEvent, TestEventParametrs> bus = new(null, autoUnloadSceneEvents: false);
    private readonly List<string> heard = [];

    [Fact]
    public void Scene_listeners_are_called_before_global_ones_and_the_newest_first()
    {
        foreach (var name in "ABC")
            bus.AddListener<TestEvent>(_ => heard.Add($"{name}"), EventContextType.Scene);
        foreach (var name in "DE")
            bus.AddListener<TestEvent>(_ => heard.Add($"{name}"), EventContextType.Global);
        bus.AddListener<ChildTestEvent>(told => heard.Add($"child {told.TestFloat}"), EventContextType.Scene);

        bus.RaiseEvent<TestEvent>(default);
        bus.RaiseEvent<ChildTestEvent>(new(0, 10));

        Assert.Equal(["C", "B", "A", "E", "D", "child 10"], heard);
    }

    [Fact]
    public void A_listener_is_identified_by_its_method_and_object()
    {
        bus.AddListener<TestEvent>(Hear, EventContextType.Scene);
        bus.AddListener<TestEvent>(Hear, EventContextType.Scene);
        bus.RaiseEvent<TestEvent>(new(1, 0));
        bus.RemoveListener<TestEvent>(Hear, EventContextType.Scene);
        bus.RemoveListener<ChildTestEvent>(Hear, EventContextType.Global);
        bus.RaiseEvent<TestEvent>(new(2, 0));

        Assert.Equal(["1"], heard);
    }

    [Theory]
    [InlineData("C", "C", "C B A G")]
    [InlineData("C", "A", "C C B G")]
    [InlineData("B", "C", "C B A G")]
    [InlineData("C", "ABC", "C G")]
    [InlineData("A", "AB", "C B A G")]
    public void Listeners_may_remove_other_listeners_during_an_event(string remover, string removed, string expected)
    {
        var listeners = new Dictionary<char, Action<TestEventParametrs>>();
        foreach (var name in "ABC")
        {
            listeners[name] = _ =>
            {
                heard.Add($"{name}");
                if (remover == $"{name}")
                    foreach (var other in removed)
                        bus.RemoveListener<TestEvent>(listeners[other], EventContextType.Scene);
            };
            bus.AddListener<TestEvent>(listeners[name], EventContextType.Scene);
        }
        bus.AddListener<TestEvent>(_ => heard.Add("G"), EventContextType.Global);

        bus.RaiseEvent<TestEvent>(default);

        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void A_listener_that_throws_ends_the_event()
    {
        bus.AddListener<TestEvent>(Hear, EventContextType.Global);
        bus.AddListener<TestEvent>(_ => throw new InvalidOperationException("No."), EventContextType.Scene);

        Assert.Throws<InvalidOperationException>(() => bus.RaiseEvent<TestEvent>(default));
        Assert.Empty(heard);
    }

    [Fact]
    public void Scene_listeners_are_removed_when_their_scene_unloads()
    {
        using var game = TestGame.WithBeans(o => o
            .With<LoadSceneManager>(loader => loader.SceneInfos = [new("Forest", SceneContextType.Local)])
            .With<EventControllerTestManager>());
        var (loader, manager) = (game.Bean<ILoadSceneManager>(), game.Bean<IEventControllerTestManager>());
        loader.AddListener<UnloadSceneEvent>(told => heard.Add($"{told.Info.SceneName} unloaded"), EventContextType.Scene);
        manager.AddListener<TestEvent>(_ => heard.Add("scene"), EventContextType.Scene);
        manager.AddListener<TestEvent>(_ => heard.Add("global"), EventContextType.Global);

        game.Engine.Scenes.Register("Forest", _ => { });
        for (var visit = 0; visit < 2; visit++)
        {
            game.Engine.Scenes.Load("Forest", LoadMode.Additive);
            game.Step();
            game.Engine.Scenes.Unload("Forest");
            game.Step();
        }
        manager.RaiseEvents(1);

        Assert.Equal(["Forest unloaded", "global"], heard);
    }

    [Fact]
    public void The_scene_loader_forgets_event_buses_that_were_collected()
    {
        var loader = Substitute.For<ILoadSceneManager>();
        Action<SceneEventParametrs> unload = null!;
        loader.AddListener<UnloadSceneEvent>(Arg.Do<Action<SceneEventParametrs>>(action => unload = action), EventContextType.Global);
        MakeBus(loader);
        GC.Collect();

        unload(default);

        loader.Received().RemoveListener<UnloadSceneEvent>(unload, EventContextType.Global);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void MakeBus(ILoadSceneManager loader) =>
        _ = new EventController<TestEvent, TestEventParametrs>(loader, autoUnloadSceneEvents: true);

    private void Hear(TestEventParametrs told) => heard.Add($"{told.TestInt}");
}

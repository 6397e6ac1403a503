namespace Drelan.Kesh.Tests.Engine;

public sealed class SceneTests
{
    private readonly List<string> told = [];

    [StartsScene]
    private sealed class Context : Component
    {
        public List<string> Told { get; set; } = [];

        public bool Holds { get; set; }

        protected override void OnCreated()
        {
            Told.Add("services");
            var made = new SceneObject("made by a service");
            made.Add(Teller.To(Told));
            made.SetParent(SceneObject);
            if (Holds)
                SceneObject.Scene!.HoldCallbacks();
        }
    }

    [Fact]
    public void A_new_scene_replaces_the_others_with_hooks_in_order()
    {
        using var game = Start();
        game.In(() => game.Engine.Scenes.Load("first"));
        Assert.Empty(told);
        game.Step(seconds: 0);
        told.Clear();
        game.In(() => game.Engine.Scenes.Load("second"))!.Completed += _ => told.Add("complete");
        game.Step();
        Assert.Equal(
            [
                "old disabled", "old destroyed", "unloaded first", "built second", "services",
                "made by a service created", "made by a service enabled",
                "early created", "early enabled", "late created", "late enabled", "loaded second", "complete",
                "made by a service start", "early start", "late start",
            ],
            told.Take(16));
    }

    [Fact]
    public void Objects_created_while_a_scene_unloads_are_destroyed_with_it()
    {
        using var game = Start();
        game.In(() => game.Engine.Scenes.Load("first"));
        game.Step();
        SceneObject left = null!;
        game.In(() => game.Engine.Scenes.Active.Add(new SceneObject("thing")).Add(Teller.To([], what =>
        {
            if (what == "destroyed")
                game.Engine.Scenes.Active.Add(left = new SceneObject("dust")).Add(Teller.To(told));
        })));
        game.In(() => game.Engine.Scenes.Load("second"));
        game.Step(3);
        Assert.False(left.IsAlive());
    }

    [Fact]
    public void A_context_can_hold_back_the_hooks_of_its_scene()
    {
        using var game = Start(holds: true);
        game.In(() => game.Engine.Scenes.Load("second"));
        game.Step(3);
        Assert.DoesNotContain(told, text => text.StartsWith("early", StringComparison.Ordinal));
        game.In(game.Engine.Scenes.Active.ReleaseCallbacks);
        Assert.Equal(["early created", "early enabled", "late created", "late enabled"], told.TakeLast(4));
    }

    [Fact]
    public void Persistent_objects_survive_loads_and_unknown_scenes_are_ignored()
    {
        using var game = Start();
        game.In(() =>
        {
            var kept = game.Engine.Scenes.Active.Add(new SceneObject("kept"));
            var child = new SceneObject("child");
            child.SetParent(kept);
            game.Engine.Scenes.KeepAcrossLoads(child);
            Assert.Null(game.Engine.Scenes.Load(""));
            Assert.Null(game.Engine.Scenes.Load("nowhere"));
            game.Engine.Scenes.Load("first");
        });
        Assert.Equal(["There is no scene 'nowhere'."], game.TakeErrors());
        game.Step();
        Assert.NotNull(game.Engine.Scenes.Persistent.Find("kept/child"));
        game.In(() => game.Engine.Scenes.Unload("first"));
        game.Step();
        Assert.Null(game.Engine.Scenes.Find("first"));
        Assert.True(game.Engine.Scenes.Active.IsLoaded);
    }

    [Fact]
    public void Three_games_run_side_by_side_without_seeing_each_other()
    {
        var counts = new int[3];
        Parallel.For(0, 3, i =>
        {
            using var game = new TestGame();
            game.In(() =>
            {
                var one = new SceneObject($"one of {i}");
                one.Add(Teller.To([], _ => counts[i] += GameEngine.Current == game.Engine ? 1 : 1000));
                game.Engine.Scenes.Active.Add(one);
            });
            game.Step(100);
            Assert.Single(game.Engine.Scenes.Active.Roots);
        });
        Assert.Equal([305, 305, 305], counts);
    }

    private TestGame Start(bool holds = false) => new(prepare: engine =>
    {
        engine.Scenes.Register("first", s => s.Object("old", o => o.With(Teller.To(told))));
        engine.Scenes.Register("second", s =>
        {
            told.Add("built second");
            s.Object("early", o => o.With(Teller.To(told)));
            s.Object("context", o => o.With<Context>(context => (context.Told, context.Holds) = (told, holds)));
            s.Object("late", o => o.With(Teller.To(told)));
        });
        engine.Scenes.Unloaded += scene => told.Add($"unloaded {scene.Name}");
        engine.Scenes.Loaded += (scene, _) => told.Add($"loaded {scene.Name}");
    });
}

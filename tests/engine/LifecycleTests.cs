namespace Drelan.Kesh.Tests.Engine;

public sealed class LifecycleTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> told = [];
    private readonly GameEngine.Visit visit;

    public LifecycleTests() => visit = game.Engine.Enter();

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Hooks_are_called_once_and_in_order()
    {
        var a = Live("a");
        Told("a created", "a enabled");
        game.Step();
        Told("a start", "a physics", "a update", "a late");
        a.SetActive(false);
        Told("a disabled");
        game.Step();
        Told();
        a.SetActive(true);
        game.Step();
        Told("a enabled", "a physics", "a update", "a late");
        a.Destroy();
        Assert.False(a.IsAlive());
        Told();
        game.Step();
        Told("a disabled", "a destroyed");
    }

    [Fact]
    public void An_object_is_created_when_first_activated_and_started_before_its_next_update()
    {
        var a = Inert("a");
        a.SetActive(false);
        game.Engine.Scenes.Active.Add(a);
        Told();
        a.SetActive(true);
        a.SetActive(false);
        Told("a created", "a enabled", "a disabled");
        game.Step();
        Told();
        a.SetActive(true);
        game.Step();
        Told("a enabled", "a start", "a physics", "a update", "a late");
    }

    [Fact]
    public void A_component_is_active_only_if_its_object_and_all_parents_are()
    {
        var parent = new SceneObject("parent");
        var a = Inert("a");
        a.SetParent(parent);
        game.Engine.Scenes.Active.Add(parent);
        Told("a created", "a enabled");
        parent.SetActive(false);
        Assert.True(a.ActiveSelf);
        Assert.False(a.Active);
        a.Get<Teller>()!.Enabled = false;
        parent.SetActive(true);
        Told("a disabled");
        a.Get<Teller>()!.Enabled = true;
        Told("a enabled");
        a.SetParent(null);
        parent.DestroyNow();
        Told();
    }

    [Fact]
    public void Hooks_may_change_the_tree_during_their_call()
    {
        var parent = new SceneObject("parent");
        foreach (var name in new[] { "a", "b", "c" })
            Inert(name, hook => Change(name, hook)).SetParent(parent);
        game.Engine.Scenes.Active.Add(parent);
        Told("a created", "a enabled", "b created", "b enabled", "d created", "d enabled", "c created", "c enabled");
        game.Step();
        Assert.Equal(["b", "c", "d"], parent.Children.Select(child => child.Name));

        void Change(string name, string hook)
        {
            if (name == "a" && hook == "enabled")
                parent.Child("a")!.SetParent(null);
            if (name == "b" && hook == "enabled")
                Inert("d").SetParent(parent);
        }
    }

    [Fact]
    public void An_exception_in_a_hook_ends_only_that_hook()
    {
        Live("a", hook => throw new InvalidOperationException(hook));
        Live("b");
        told.Clear();
        game.Step();
        Told("a start", "b start", "a physics", "b physics", "a update", "b update", "a late", "b late");
        Assert.Equal(["created", "enabled", "start", "physics", "update", "late"], game.TakeErrors());
        game.Engine.Scenes.Active.Find("a")!.DestroyNow();
        game.TakeErrors();
    }

    [Fact]
    public void Updates_run_in_scene_order_however_objects_were_activated()
    {
        var (a, b, c) = (Inert("a"), Inert("b"), Inert("c"));
        a.SetActive(false);
        foreach (var one in new[] { a, b, c })
            game.Engine.Scenes.Active.Add(one);
        game.Step();
        a.SetActive(true);
        game.Step();
        told.Clear();
        game.Step();
        Told("a physics", "b physics", "c physics", "a update", "b update", "c update", "a late", "b late", "c late");
    }

    [Fact]
    public void Components_are_found_in_tree_order()
    {
        var root = new SceneObject("root");
        foreach (var name in new[] { "a", "b" })
            Inert(name).SetParent(root);
        Inert("a1").SetParent(root.Child("a"));
        root.Child("b")!.SetActive(false);
        Assert.Equal(["a", "a1"], root.AllBelow<Teller>().Select(teller => teller.SceneObject.Name));
        Assert.Equal(["a", "a1", "b"], root.AllBelow<Teller>(inactiveToo: true).Select(teller => teller.SceneObject.Name));
        Assert.Equal("a1", root.Find("a/a1")!.GetAbove<Teller>()!.SceneObject.Name);
        Assert.Equal("b (Drelan.Kesh.Tests.Engine.Teller)", root.Child("b")!.Get<Teller>()!.ToString());
    }

    private SceneObject Live(string name, Action<string>? then = null) => game.Engine.Scenes.Active.Add(Inert(name, then));

    private SceneObject Inert(string name, Action<string>? then = null)
    {
        var made = new SceneObject(name);
        made.Add(Teller.To(told, then));
        return made;
    }

    private void Told(params string[] expected)
    {
        Assert.Equal(expected, told);
        told.Clear();
    }
}

using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class StartTests
{
    [Singleton]
    private sealed class Told : Component, IBean
    {
        public List<string> Lines { get; } = [];
    }

    /// <summary>Notes when its start hook and its first callback run.</summary>
    private abstract class Teller : Component, IPostResolved
    {
        [Inject] protected readonly Told told = null!;

        public void PostResolved() => told.Lines.Add(GetType().Name);

        protected override void OnCreated() => told.Lines.Add($"{GetType().Name} created");
    }

    private sealed class H : Component, IBean;

    [PostResolveDependency(typeof(B), typeof(C), typeof(D))]
    private sealed class A : Teller;

    [PostResolveDependency(typeof(G))]
    private sealed class B : Teller;

    [PostResolveDependency(typeof(D), typeof(E))]
    private sealed class C : Teller;

    private sealed class D : Teller;

    private sealed class E : Teller;

    [PostResolveDependency(typeof(G), typeof(E))]
    private sealed class F : Teller;

    private sealed class G : Teller;

    [Fact]
    public void Beans_start_in_waves_and_before_any_callback()
    {
        using var game = new TestGame();
        game.Open(scene => scene
            .Object("beans", o => o.With<Told>().With<A>().With<B>().With<C>().With<D>().With<E>().With<F>().With<G>().With<H>())
            .Object("context", o => o.With<SceneContext>()));
        Assert.Equal("D E G B C F A", string.Join(' ', game.Bean<Told>().Lines.Take(7)));
        Assert.Equal("A created", game.Bean<Told>().Lines[7]);
    }

    [PostResolveDependency(typeof(Second))]
    private sealed class First : Teller;

    [PostResolveDependency(typeof(First))]
    private sealed class Second : Teller;

    private sealed class Lost : Teller
    {
        [Inject] private readonly IMissing missing = null!;

        public IMissing Missing => missing;
    }

    private interface IMissing : IBean;

    private sealed class Broken : Component, IPostResolved
    {
        public void PostResolved() => throw new InvalidOperationException("broken");
    }

    [PostResolveDependency(typeof(IDisposable))]
    private sealed class Careless : Teller;

    public static TheoryData<string, Type[]> Faults => new()
    {
        {
            $"Can not post resolve beans: [beans ({typeof(First).FullName}), beans ({typeof(Second).FullName}), ].\n"
                + "Dependencies loop found.",
            [typeof(First), typeof(Second)]
        },
        { $"Couldn't resolve bean by type: {typeof(IMissing).FullName}", [typeof(Lost)] },
        { "broken", [typeof(Broken)] },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_failed_start_keeps_the_scene_from_running(string error, Type[] beans)
    {
        using var game = new TestGame();
        Told? told = null;
        game.Open(scene => scene
            .Object("beans", o =>
            {
                o.With(out told).With<D>();
                foreach (var bean in beans)
                    o.Built.Add(bean);
            })
            .Object("context", o => o.With<SceneContext>()));
        game.Step();
        Assert.Equal([error], game.TakeErrors());
        Assert.DoesNotContain("D created", told!.Lines);
    }

    [Fact]
    public void Beans_do_not_wait_for_dependencies_that_nobody_provides()
    {
        using var game = TestGame.WithBeans(o => o.With<Careless>().With<Told>().With<B>());
        Assert.Equal(["Careless", "B"], game.Bean<Told>().Lines.Take(2));
    }

    [Fact]
    public void Preset_objects_are_started_while_inactive_and_activated_last()
    {
        using var game = new TestGame();
        game.Open(scene =>
        {
            var preset = new SceneObject("preset");
            preset.Add<Told>();
            preset.SetActive(false);
            new ObjectBuilder(preset).Child("child", o => o.Inactive().With<D>());
            var template = new Template("Service", t => t.With<E>().Inactive());
            scene.Object(preset).Object("context", o => o.With<SceneContext>(context =>
            {
                context.SingletonBeanPresetObjects = [preset];
                context.SingletonBeanTemplates = [template];
            }));
        });
        var told = game.Bean<Told>();
        Assert.Equal(["D", "E", "E created"], told.Lines);
        Assert.True(told.SceneObject.Active);
    }

    [Fact]
    public void Only_one_context_exists_at_a_time()
    {
        using var game = TestGame.WithBeans(_ => { });
        game.In(() => game.Engine.Scenes.Active.Add(new SceneObject("second")).Add<SceneContext>());
        Assert.Equal(["Bindwell Context duplication"], game.TakeErrors());
        game.Open(_ => { });
        Assert.Equal(
            "SceneContext is not initialized", Assert.Throws<BindwellException>(() => game.In(() => SceneContext.Instance)).Message);
        Assert.Throws<NotInitializedException>(() => game.In(() => GlobalContext.Instance));
    }
}

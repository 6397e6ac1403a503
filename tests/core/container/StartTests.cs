using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class StartTests
{
    [Singleton]
    private sealed class Told : Component, IBean
    {
        public List<string> Lines { get; } = [];
    }

    /// <summary>Tells when its start hook and its first callback run.</summary>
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
}

using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class SubstituteTests
{
    public interface IHelper : IBean;

    private sealed class User : Component, IBean
    {
        [Inject] public readonly IHelper Helper = null!;
        [Inject] public readonly IHelper[] Helpers = null!;
    }

    private abstract class Order : IPostInject
    {
        [Inject] private readonly User user = null!;

        public User User => user;

        public bool IsReady { get; private set; }

        public void PostInject() => IsReady = user is not null;
    }

    private sealed class SmallOrder : Order;

    private sealed class Stranger
    {
        [Inject] public readonly User? User = null;
    }

    [Fact]
    public void Substitutes_replace_missing_beans()
    {
        IHelper[] helpers = [NSubstitute.Substitute.For<IHelper>(), NSubstitute.Substitute.For<IHelper>()];
        using var game = TestGame.WithBeans(o =>
        {
            foreach (var helper in helpers)
                Mocks.Add<IHelper>(helper);
            o.With<User>();
        });
        Assert.Same(helpers[0], game.Bean<User>().Helper);
        Assert.Equal(helpers, game.Bean<User>().Helpers);
        game.In(Mocks.ClearMocks);
        var made = game.Bean<IHelper>();
        Assert.DoesNotContain(made, helpers);
        Assert.Same(made, game.Bean<IHelper>());
    }

    [Fact]
    public void Release_builds_and_normal_contexts_use_no_substitutes()
    {
        using var game = TestGame.WithBeans(
            _ => Mocks.Add<IHelper>(NSubstitute.Substitute.For<IHelper>()),
            context => context.IsTestContext = false,
            new() { DevelopmentBuild = false });
        Assert.Throws<NoSuchBeanException>(game.Bean<IHelper>);
        Assert.Empty(game.In(() => SceneContext.Instance.GetBeans<IHelper>()));
    }

    [Fact]
    public void Objects_that_are_no_beans_are_injected_on_demand()
    {
        using var game = TestGame.WithBeans(o => o.With<User>());
        game.In(() =>
        {
            var order = SceneContext.Instance.InjectDependenciesTo<SmallOrder>();
            Assert.Same(SceneContext.Instance.GetBean<User>(), order.User);
            Assert.True(order.IsReady);
            Assert.Null(SceneContext.Instance.InjectDependenciesTo(new Stranger()).User);
        });
    }
}

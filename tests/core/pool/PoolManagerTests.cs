using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;

namespace Drelan.Kesh.Tests.Core.Pool;

public sealed class PoolManagerTests
{
    private static readonly Template icon =
        new("Icon", t => t.Scaled(2).With<Icon>().With<Icon>().Child("Part", part => part.With<Icon>()));

    private static readonly Template leaf = new("Leaf", t => t);

    private sealed class Icon : Component, IInitable
    {
        public int Inits { get; private set; }

        public int DeInits { get; private set; }

        public void Init() => Inits += SceneObject.Active ? 1 : 100;

        public void DeInit() => DeInits += SceneObject.Active ? 100 : 1;
    }

    [Fact]
    public void Pooled_objects_are_created_ahead_of_their_use()
    {
        using var game = Start(out var pools);
        game.In(() =>
        {
            pools.GetFromPool(leaf);
            Assert.Equal(1, Free("Leaf"));
            pools.GetFromPool(leaf);
            pools.GetFromPool(leaf);
            Assert.Equal(0, Free("Leaf"));
        });
        var counts = new List<int>();
        game.Step(5);
        for (var i = 0; i < 4; i++)
        {
            game.Step(30);
            counts.Add(Free("Leaf"));
        }
        Assert.Equal([1, 2, 3, 3], counts);

        int Free(string name) => game.In(() => ((PoolManager)pools).SceneObject.Child($"{name}_Pool")!.Children.Count);
    }

    [Fact]
    public void A_pooled_object_is_reset_before_its_next_use()
    {
        using var game = Start(out var pools);
        game.In(() =>
        {
            var place = new Vector3(1, 2, 3);
            var taken = pools.GetFromPool(icon.Model.Get<Icon>()!, place, Quaternion.Identity);
            var pooled = taken.SceneObject;
            Assert.Equal((place, null, icon), (pooled.Transform.Position, pooled.Parent, pools.TemplateOf(pooled)));
            pooled.Transform.LocalScale = Vector3.One;
            Assert.True(pools.ReturnToPool(taken));
            Assert.True(pools.ReturnToPool(taken));
            Assert.Null(pools.TemplateOf(pooled));
            Assert.Same(pooled, pools.GetFromPool(icon));
            Assert.Equal(new Vector3(2), pooled.Transform.LocalScale);

            // Both components of the root are called once for each of the two, and that of the child never.
            Assert.Equal([4, 4, 0], pooled.AllBelow<Icon>().Select(part => part.Inits));
            Assert.Equal([2, 2, 0], pooled.AllBelow<Icon>().Select(part => part.DeInits));
            Assert.False(pools.ReturnToPool(new SceneObject("stranger")));
            Assert.Throws<BindwellException>(() => pools.GetFromPool(taken));
        });
    }

    [Fact]
    public void Return_callbacks_run_once_and_may_return_the_object_themselves()
    {
        using var game = Start(out var pools);
        var told = new List<string>();
        var pooled = game.In(() => pools.GetFromPool(leaf));
        game.In(() =>
        {
            PoolEvent first = _ => told.Add("first");
            Assert.True(pools.AddBeforeReturnEvent(pooled, first));
            Assert.True(pools.AddBeforeReturnEvent(pooled, first));
            pools.AddBeforeReturnEvent(pooled, returned => told.Add($"second {pools.ReturnToPool(returned)} {returned.Active}"));
            Assert.True(pools.ReturnToPoolWithDelay(pooled, 1));
        });
        game.Step(55);
        Assert.Equal(["second True True", "first"], told);
        game.In(() =>
        {
            Assert.False(pools.AddBeforeReturnEvent(pooled, _ => { }));
            Assert.Same(pooled, pools.GetFromPool(leaf));
            pools.ReturnToPool(pooled);
        });
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void A_full_pool_does_not_delay_others_and_forgets_destroyed_objects()
    {
        using var game = Start(out var pools);
        game.In(() =>
        {
            var all = Enumerable.Range(0, 2000).Select(_ => pools.GetFromPool(leaf)).ToArray();
            Assert.Equal("No such pool named Leaf", Assert.Throws<BindwellException>(() => pools.GetFromPool(leaf)).Message);
            pools.GetFromPool(icon);
            pools.GetFromPool(icon);
            Assert.Equal(2000, all.Distinct().Count());
        });
        game.Step(60);
        Assert.True(game.In(() => ((PoolManager)pools).SceneObject.Child("Icon_Pool")!.Children.Count) > 0);
        game.In(() =>
        {
            pools.GetFromPool(icon).DestroyNow();
            game.Engine.Scenes.Active.Roots.First(root => root.Name == "Leaf(Clone)").DestroyNow();
            Assert.NotNull(pools.GetFromPool(leaf));
        });
    }

    private static TestGame Start(out IPoolManager pools)
    {
        var game = TestGame.WithBeans(o => o.With<PoolManager>());
        pools = game.Bean<IPoolManager>();
        return game;
    }
}

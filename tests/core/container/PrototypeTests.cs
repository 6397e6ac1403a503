using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Tests.Core.Container;

public sealed class PrototypeTests
{
    private static readonly Template row = new("Row", t => t.With<Row>());

    private static readonly Template cell = new("Cell", t => t.With<Cell>());

    private sealed class Row : Component, IPostResolved, IPreReturned
    {
        [Inject] private readonly BindwellContext context = null!;

        public BindwellContext? Context => context;

        public int Starts { get; private set; }

        public int Fails { get; set; }

        public void PostResolved()
        {
            Starts++;
            if (Fails-- > 0)
                throw new InvalidOperationException("no start");
        }

        public void PreReturned() => Assert.True(SceneObject.Active && context is not null);
    }

    private sealed class Cell : Component, IBean
    {
        [Inject] private readonly Row[] rows = null!;

        public Row[]? Rows => rows;
    }

    [Fact]
    public void Each_use_of_a_prototype_starts_with_fresh_state()
    {
        using var game = Start();
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var place = new Vector3(1, 2, 3);
            var bean = context.CreatePrototype<Row>(place, Quaternion.Identity)!;
            Assert.Same(context, bean.Context);
            Assert.Equal(place, bean.Transform.Position);
            Assert.Null(bean.SceneObject.Parent);
            Assert.Same(bean.SceneObject, context.GetOwnObject(bean));
            Assert.True(context.ReturnBean(bean));
            Assert.False(context.ReturnBean(bean));
            Assert.Null(bean.Context);
            Assert.False(bean.SceneObject.Active);
            Assert.Equal("Row_Pool", bean.SceneObject.Parent!.Name);
            Assert.Same(bean, context.CreatePrototype<Row>());
            Assert.Equal(2, bean.Starts);

            // A bean that fails to start goes back into the pool.
            context.ReturnBean(bean);
            bean.Fails = 1;
            Assert.Throws<InvalidOperationException>(() => context.CreatePrototype<Row>());
            Assert.Same(bean, context.CreatePrototype<Row>());
        });
    }

    [Fact]
    public void Prototypes_from_a_pool_allocate_little_memory()
    {
        using var game = Start();
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var pooled = Allocated(() => context.ReturnBean(context.CreatePrototype<Row>()));
            Assert.InRange(pooled, 0, Allocated(() => row.Instantiate().DestroyNow()) / 4);
        });

        static long Allocated(Action action)
        {
            // The first call may allocate what is made only once.
            action();
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 90; i++)
                action();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void A_pool_keeps_its_limit_and_replaces_destroyed_instances()
    {
        using var game = Start();
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var all = Enumerable.Range(0, 100).Select(_ => context.CreatePrototype<Row>()!).ToArray();
            Assert.Equal(100, all.Distinct().Count());
            Assert.Null(context.CreatePrototype<Row>());
            context.ReturnBean(all[7]);
            Assert.Same(all[7], context.CreatePrototype<Row>());
            all[8].SceneObject.DestroyNow();
            Assert.NotNull(context.CreatePrototype<Row>());
            Assert.Null(context.CreatePrototype<Row>());
            context.GetConfig(row)!.MaximumCount++;
            Assert.NotNull(context.CreatePrototype<Row>());
        });
    }

    [Fact]
    public void A_prototype_returned_by_itself_no_longer_belongs_to_its_master()
    {
        using var game = Start();
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var first = context.CreatePrototype<Row>()!;
            var second = context.CreatePrototype<Row>()!;
            var child = context.CreatePrototype<Cell>(first)!;
            context.ReturnBean(child);
            Assert.Same(child, context.CreatePrototype<Cell>(second));
            Assert.Equal([second], child.Rows);
            context.ReturnBean(first);
            Assert.True(child.SceneObject.Active);
            context.ReturnBean(second);
            Assert.False(child.SceneObject.Active);
        });
    }

    [Fact]
    public void Return_callbacks_run_once_and_the_newest_first()
    {
        using var game = Start();
        var told = new List<string>();
        ContextEvent tell = (_, bean) => told.Add(bean?.GetType().Name ?? "none");
        game.In(() =>
        {
            var context = SceneContext.Instance;
            var bean = context.CreatePrototype<Row>()!;
            context.AddBeforeReturnEvent(bean.SceneObject, tell);
            context.AddBeforeReturnEvent(bean, tell);
            context.AddBeforeReturnEvent(bean, tell);
            context.AddBeforeReturnEvent(bean, (_, _) => throw new InvalidOperationException("mine"));
            Assert.True(context.ReturnBeanWithDelay(bean, 1));
            Assert.False(context.AddBeforeReturnEvent(context, tell));
        });
        game.Step(40);
        Assert.Empty(told);
        game.Step(20);
        Assert.Equal(["Row", "none"], told);
        game.In(() => SceneContext.Instance.ReturnBean(SceneContext.Instance.CreatePrototype<Row>()));
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void Wrong_uses_of_prototypes_throw()
    {
        using var game = Start();
        game.In(() =>
        {
            var context = SceneContext.Instance;
            Assert.Equal(
                $"Cannot allocate prefab with provided IBean: {typeof(PrototypeTests).FullName}",
                Assert.Throws<NoSuchBeanException>(() => context.CreatePrototype<PrototypeTests>()).Message);
            Assert.Throws<BindwellException>(() => context.GetBean<Row>(new SceneObject("stranger")));
            Assert.Throws<BindwellException>(() => context.InjectDependenciesTo<Row>());
            Assert.Throws<BindwellException>(() => context.InitPoolingTemplate(new("Row(Clone)", t => t.With<Row>())));
            var pool = context.InitPoolingTemplate(new("Other", t => t.With<Row>()));
            Assert.Equal(
                "No such pool named Other",
                Assert.Throws<BindwellException>(() => context.CreatePrototype<Row>(default, default, pool: pool)).Message);
        });
    }

    private static TestGame Start() =>
        TestGame.WithBeans(_ => { }, context => context.PrototypeBeanTemplates = [row, cell]);
}

using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Bench;

internal static class ContainerBenchmarks
{
    private interface IService<T> : IBean;

    private sealed class Hub : Component, IPostResolved
    {
        public void PostResolved() { }
    }

    /// <summary>The two type parameters make many different services of this one class.</summary>
    [PostResolveDependency(typeof(Hub))]
    private sealed class Service<TFamily, TMember> : Component, IService<TFamily>, IPostResolved
    {
        [Inject] private readonly BindwellContext context = null!;
        [Inject] private readonly Hub hub = null!;
        [Inject] private readonly Service<TMember, TFamily> other = null!;
        [Inject] private readonly IList<IService<TFamily>> family = null!;

        public void PostResolved() => GC.KeepAlive((context, hub, other, family));
    }

    private sealed class Row : Component, IBean
    {
        [Inject] private readonly Hub hub = null!;

        public Hub Hub => hub;
    }

    [Benchmark]
    public static IEnumerable<Figure> Start()
    {
        Type[] markers =
        [
            typeof(bool), typeof(byte), typeof(sbyte), typeof(short), typeof(ushort), typeof(int), typeof(uint),
            typeof(long), typeof(ulong), typeof(float), typeof(double), typeof(char), typeof(decimal), typeof(Guid),
        ];
        Type[] services = [.. markers.SelectMany(family => markers.Select(member => typeof(Service<,>).MakeGenericType(family, member)))];
        using var engine = Game.Start(s =>
        {
            var beans = new SceneObject("Beans");
            beans.Add<Hub>();
            foreach (var service in services)
                beans.Add(service);
            s.Object(beans).Object("Context", o => o.With<SceneContext>(context => context.SingletonBeanPresetObjects = [beans]));
        });
        yield return new($"Load a scene of {services.Length + 1} beans", Measure.Milliseconds(() => Game.Load(engine)), "ms", 20);
    }

    [Benchmark]
    public static IEnumerable<Figure> Prototypes()
    {
        var template = new Template("Row", t => t.With<Row>().Child("Child", child => child.With<Row>()));
        using var engine = Game.Start(s => s
            .Object("Beans", o => o.With<Hub>())
            .Object("Context", o => o.With<SceneContext>(context =>
            {
                context.SingletonBeanPresetObjects = [s.Scene.Find("Beans")!];
                context.PrototypeBeanTemplates = [template];
            })));
        using var visit = engine.Enter();
        var context = SceneContext.Instance;
        var made = Measure.Milliseconds(() => Repeat(() => template.Instantiate().DestroyNow()));
        yield return new("Make and destroy 1,000 objects", made, "ms");
        yield return new("Take and return 1,000 prototypes",
            Measure.Milliseconds(() => Repeat(() => context.ReturnBean(context.CreatePrototype<Row>()))), "ms", made);
    }

    private static void Repeat(Action action)
    {
        for (var i = 0; i < 1000; i++)
            action();
    }
}

using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>
/// The prototype pools of one context, and all prototypes in use. The game itself takes no prototypes; the self-check scenes do.
/// </summary>
internal sealed class PrototypePools(BaseBindwellContext context, BeanLookup lookup)
{
    private readonly Dictionary<string, PoolConfig> pools = [];
    private readonly MultiMap<Type, PoolConfig> poolsByBeanType = [];

    /// <summary>All prototypes that were ever taken, by their objects. <see cref="holders"/> has them by their beans.</summary>
    private readonly Dictionary<SceneObject, Prototype> prototypes = [];
    private readonly Dictionary<IBean, Prototype> holders = [];

    public IEnumerable<Prototype> InUse => prototypes.Values.Where(prototype => prototype.IsInUse);

    public bool Provides(Type beanType) => poolsByBeanType.ContainsKey(beanType);

    public Prototype? Find(SceneObject? sceneObject) =>
        sceneObject is not null && prototypes.TryGetValue(sceneObject, out var prototype) && prototype.IsInUse ? prototype : null;

    /// <summary>Returns the prototype in use that holds the bean, or null.</summary>
    public Prototype? Find(IBean? bean) => bean is not null && holders.TryGetValue(bean, out var holder) && holder.IsInUse ? holder : null;

    /// <summary>Returns the prototype in use of the object. Null stands for the context itself. Throws for any other object.</summary>
    public Prototype? Require(SceneObject? sceneObject) => sceneObject is null
        ? null
        : Find(sceneObject)
            ?? throw new BindwellException($"No context exists for the object {sceneObject} ({sceneObject.GetType().FullName})");

    public PoolConfig Register(Template template, int initialCount)
    {
        TemplateRules.Check(template);
        var pool = new PoolConfig(template, initialCount);
        foreach (var type in pool.BeanTypes)
            poolsByBeanType.Add(type, pool);
        return pool;
    }

    public void SetUp(PoolConfig pool)
    {
        if (!pools.TryAdd(pool.Template.Name, pool))
            throw NameTaken(pool.Template);
        pool.Parked = new(pool.Template, context.SceneObject, Vector3.Zero);
        pool.Parked.Make(pool.InitialCount);
    }

    public PoolConfig? Named(string templateName) => pools.GetValueOrDefault(templateName);

    /// <summary>Returns the first pool whose prototypes have a bean of the type.</summary>
    public PoolConfig For(Type beanType) => poolsByBeanType.TryGetValue(beanType, out var pool)
        ? pool
        : throw new NoSuchBeanException($"Cannot allocate prefab with provided IBean: {beanType.FullName}");

    /// <summary>Returns the pool of the template, and creates it if there is none.</summary>
    public PoolConfig For(Template template)
    {
        if (!pools.TryGetValue(template.Name, out var pool))
            SetUp(pool = Register(template, initialCount: 2));
        return pool.Template == template ? pool : throw NameTaken(template);
    }

    /// <summary>
    /// Takes a prototype into use and returns its bean of the type. Null if the pool is exhausted, or if the prototype has no such
    /// bean.
    /// </summary>
    public T? Take<T>(PoolConfig pool, Vector3 position, Quaternion rotation, SceneObject? parent, Prototype? master) where T : class
    {
        if (pool.Parked is not { } parked)
            throw new BindwellException($"No such pool named {pool.Template.Name}");
        var instance = parked.Take(parent, position, rotation);
        if (instance is null && Grow(pool, parked))
            instance = parked.Take(parent, position, rotation);
        if (instance is null)
            return null;
        if (!prototypes.TryGetValue(instance, out var prototype))
            prototypes.Add(instance, prototype = new(instance, pool));
        Begin(prototype, master);
        return prototype.Beans.Last(typeof(T)) as T;
    }

    /// <summary>
    /// Returns a prototype to its pool, after those that were taken for it. False if it is not in use or already on its way.
    /// </summary>
    public bool Return(Prototype? prototype)
    {
        if (prototype is not { IsInUse: true, IsReturning: false })
            return false;
        prototype.IsReturning = true;
        try
        {
            foreach (var (bean, _) in prototype.Components)
                (bean as IPreReturned)?.PreReturned();
            foreach (var child in prototype.Children.ToArray())
                Return(child);
            prototype.Callbacks.Run(prototype.SceneObject, static (pooled, registered) => registered.Callback(pooled, registered.Bean));
        }
        finally
        {
            prototype.IsReturning = false;
        }
        End(prototype);
        return true;
    }

    private static BindwellException NameTaken(Template template) =>
        new($"There is a pool for a template named '{template.Name}' already.");

    /// <summary>Doubles the number of instances, up to the limit of the pool. Returns whether there are new ones.</summary>
    private bool Grow(PoolConfig pool, ParkedInstances parked)
    {
        if (pool.ItemsInUse >= pool.MaximumCount)
            ForgetDestroyed();
        var missing = Math.Min(Math.Max(pool.ItemsInUse, 1), pool.MaximumCount - pool.ItemsInUse);
        parked.Make(missing);
        return missing > 0;
    }

    private void Begin(Prototype prototype, Prototype? master)
    {
        prototype.Begin(master);
        prototype.Pool.ItemsInUse++;
        if (prototype.FindBeans())
            foreach (var (bean, _) in prototype.Components)
                holders[bean] = prototype;
        try
        {
            foreach (var (bean, known) in prototype.Components)
                lookup.Inject(bean, known, prototype);
            foreach (var (bean, _) in prototype.Components)
                (bean as IPostResolved)?.PostResolved();
        }
        catch
        {
            End(prototype);
            throw;
        }
        if (prototype.IsInUse)
            prototype.SceneObject.SetActive(true);
    }

    private void End(Prototype prototype)
    {
        if (!prototype.IsInUse)
            return;
        prototype.SceneObject.SetActive(false);
        Forget(prototype);
        foreach (var (bean, known) in prototype.Components)
            foreach (var field in known.VisibleFields)
                field.Clear(bean);
        prototype.Pool.Parked!.Park(prototype.SceneObject);
    }

    private void Forget(Prototype prototype)
    {
        prototype.End();
        prototype.Pool.ItemsInUse--;
    }

    /// <summary>
    /// Removes the prototypes that were destroyed while in use, for instance with their parent, so that the pool can create others.
    /// </summary>
    private void ForgetDestroyed()
    {
        foreach (var prototype in InUse.Where(prototype => !prototype.SceneObject.IsAlive()).ToArray())
        {
            Forget(prototype);
            prototypes.Remove(prototype.SceneObject);
            foreach (var (bean, _) in prototype.Components)
                holders.Remove(bean);
        }
    }
}

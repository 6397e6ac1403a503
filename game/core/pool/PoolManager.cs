using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Common.Pool;

/// <summary>
/// Creates instances ahead of their use. When the last free object of a pool is taken, three more are requested, and one requested
/// object is created every 0.6 s. An object is created at once only if its pool is already empty.
/// </summary>
[Singleton]
[PostResolveDependency]
public sealed class PoolManager : Component, IPoolManager, IPostResolved
{
    private const float FillPeriod = 0.6f;
    private const int FillCount = 3;

    private readonly Dictionary<string, ObjectPool> pools = [];
    private readonly Dictionary<SceneObject, Use> itemsInUse = [];
    private readonly List<ObjectPool> fillRequests = [];
    private readonly SlowUpdateProc autoFillUpdateProc;

    public PoolManager() => autoFillUpdateProc = new(AutoFillSlowUpdate, FillPeriod);

    /// <summary>World position of the free objects, and of objects that are taken without a position.</summary>
    public Vector3 CreatePoint { get; set; }

    /// <summary>The pools to create at the start.</summary>
    public IReadOnlyList<PreinitInfo> PreinitConfig { get; set; } = [];

    public void PostResolved()
    {
        foreach (var (template, count) in PreinitConfig)
            InitPoolingTemplate(template, Math.Max(count, 1));
    }

    public void InitPoolingTemplate(Template template, int initialCount = 2)
    {
        if (initialCount <= 0 || pools.ContainsKey(template.Name))
            return;
        TemplateRules.Check(template);
        var pool = new ObjectPool(template, SceneObject, CreatePoint);
        pools.Add(template.Name, pool);
        pool.Parked.Make(initialCount);
    }

    public T GetFromPool<T>(T component) where T : Component => GetFromPool(component, CreatePoint, Quaternion.Identity);

    public T GetFromPool<T>(T component, Vector3 position, Quaternion rotation) where T : Component =>
        GetFromPool(TemplateRules.Of(component), position, rotation).Get<T>()!;

    public SceneObject GetFromPool(Template template) => GetFromPool(template, CreatePoint, Quaternion.Identity);

    public SceneObject GetFromPool(Template template, Vector3 position, Quaternion rotation)
    {
        InitPoolingTemplate(template);
        var pool = pools[template.Name];
        var pooled = pool.Parked.Take(null, position, rotation) ?? MakeAndTake(pool, position, rotation);
        itemsInUse.Add(pooled, new(pool));
        pool.ItemsInUse++;
        if (pool.Parked.Count == 0 && pool.ToFillCount == 0)
        {
            pool.ToFillCount = FillCount;
            fillRequests.Add(pool);
        }
        pooled.SetActive(true);
        pool.Tell(pooled, static part => part.Init());
        pooled.Transform.LocalScale = pool.DefaultScale;
        return pooled;
    }

    public bool ReturnToPool(Component? component) => ReturnToPool(component?.SceneObject);

    public bool ReturnToPool(SceneObject? pooled)
    {
        if (pooled is null || !itemsInUse.TryGetValue(pooled, out var use))
            // An object that lies in its pool already counts as returned.
            return pooled?.IsWithin(SceneObject) == true;
        if (use.IsReturning)
            return true;
        use.IsReturning = true;
        use.Callbacks.Run(pooled, static (returned, callback) => callback(returned));
        pooled.SetActive(false);
        use.IsReturning = false;
        if (!use.Pool.Parked.Wrapper.IsAlive())
            return false;
        try
        {
            use.Pool.Tell(pooled, static part => part.DeInit());
        }
        finally
        {
            Forget(pooled, use);
            use.Pool.Parked.Park(pooled);
        }
        return true;
    }

    public bool ReturnToPoolWithDelay(Component? component, float delay) => ReturnToPoolWithDelay(component?.SceneObject, delay);

    public bool ReturnToPoolWithDelay(SceneObject? pooled, float delay)
    {
        if (pooled is null || !itemsInUse.ContainsKey(pooled))
            return false;
        After(delay, () => ReturnToPool(pooled));
        return true;
    }

    public bool AddBeforeReturnEvent(SceneObject? pooled, PoolEvent callback)
    {
        if (pooled is null || !itemsInUse.TryGetValue(pooled, out var use))
            return false;
        use.Callbacks.Add(callback);
        return true;
    }

    public Template? TemplateOf(SceneObject? pooled) =>
        pooled is not null && itemsInUse.TryGetValue(pooled, out var use) ? use.Pool.Template : null;

    protected override void OnUpdate() => autoFillUpdateProc.ProceedOnFixedUpdate();

    private SceneObject MakeAndTake(ObjectPool pool, Vector3 position, Quaternion rotation)
    {
        if (!pool.HasRoom)
            ForgetDestroyed();
        if (pool.HasRoom)
            pool.Parked.Make(1);
        return pool.Parked.Take(null, position, rotation) ?? throw new BindwellException($"No such pool named {pool.Template.Name}");
    }

    private void AutoFillSlowUpdate()
    {
        ForgetDestroyed();
        // A pool that has reached its limit waits, without delaying the others.
        if (fillRequests.Find(pool => pool.HasRoom) is not { } next)
            return;
        next.Parked.Make(1);
        if (--next.ToFillCount == 0)
            fillRequests.Remove(next);
    }

    /// <summary>Stops counting objects that were destroyed while in use, for instance with their parent.</summary>
    private void ForgetDestroyed()
    {
        foreach (var (pooled, use) in itemsInUse)
            if (!pooled.IsAlive())
                Forget(pooled, use);
    }

    private void Forget(SceneObject pooled, Use use)
    {
        itemsInUse.Remove(pooled);
        use.Pool.ItemsInUse--;
    }

    /// <summary>One use of an object, from taking it until its return.</summary>
    private sealed class Use(ObjectPool pool)
    {
        public ObjectPool Pool { get; } = pool;

        public ReturnCallbacks<PoolEvent> Callbacks { get; } = new();

        public bool IsReturning { get; set; }
    }
}

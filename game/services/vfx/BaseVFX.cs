using Drelan.Kesh.Common.Pool;

namespace Drelan.Kesh.Global.VFX;

/// <summary>
/// A type of visual effect and its running instances. Each caller has its own instance, found by an identifier. Playing an effect
/// again restarts the instance.
/// </summary>
public abstract class BaseVFX
{
    private readonly Dictionary<int, VFXInstanceInfo> existingInstances = [];
    private readonly List<int> stopList = [];
    private IPoolManager? poolManager;

    /// <summary>The key of the effect.</summary>
    [SelectiveString("VisualEffect")]
    public string EffectType { get; init; } = VisualEffectType.None;

    /// <summary>The number of instances to create in advance.</summary>
    public int InitPoolCount { get; init; } = 5;

    /// <summary>Whether all callers share one instance.</summary>
    public bool Singleton { get; init; }

    /// <summary>Whether a stopped instance returns to the pool.</summary>
    public bool Oneshot { get; init; }

    /// <summary>Whether each call creates a new instance.</summary>
    public bool Instantiate { get; init; }

    /// <summary>Seconds of game time until an instance is stopped. 0 or less means never.</summary>
    public float LifeTime { get; init; } = -1;

    /// <summary>Whether to update the instances every frame and never stop them by <see cref="LifeTime"/>.</summary>
    public bool UpdateAndIgnoreLifeTime { get; init; }

    /// <summary>An object with a <see cref="BaseVFXRendererController"/>.</summary>
    public required Template RendererControllerTemplate { get; init; }

    /// <summary>Whether the instances have to be updated every frame.</summary>
    public virtual bool NeedUpdate => LifeTime > 0 || UpdateAndIgnoreLifeTime;

    private static double Now => GameEngine.Current.Clock.Time;

    public void Init(IPoolManager pool)
    {
        poolManager = pool;
        pool.InitPoolingTemplate(RendererControllerTemplate, InitPoolCount);
        existingInstances.Clear();
    }

    public void DeInit()
    {
        poolManager = null;
        existingInstances.Clear();
    }

    public virtual void EmitEffect(VFXParameters parameters) => Begin(parameters).Emit(parameters);

    public virtual void PlayEffect(VFXParameters parameters) => Begin(parameters).Play(parameters);

    public virtual void PlayEffect(VFXParameters parameters, float timeShift) => Begin(parameters).Play(parameters, timeShift);

    public virtual void StopEffect(VFXParameters parameters) => StopEffect(KeyOf(parameters.InstanceIdentificator));

    public virtual void LateUpdateProcess()
    {
        foreach (var (key, instance) in existingInstances)
            if (!instance.RendererController.IsAlive())
                stopList.Add(key);
            else
            {
                instance.RendererController.LateUpdateProcess();
                if (!UpdateAndIgnoreLifeTime && Now >= instance.StartTime + LifeTime)
                    stopList.Add(key);
            }
        foreach (var key in stopList)
            StopEffect(key);
        stopList.Clear();
    }

    public void FixedUpdateProcess()
    {
        foreach (var instance in existingInstances.Values)
            if (instance.RendererController.IsAlive())
                instance.RendererController.FixedUpdateProcess();
    }

    /// <summary>Takes a new instance from the pool. Subclasses place it in the scene.</summary>
    protected virtual SceneObject CreateVFXInstance(VFXParameters parameters) =>
        poolManager?.GetFromPool(RendererControllerTemplate) ?? throw new VFXException($"The effect {EffectType} has not been started.");

    /// <summary>Returns the instance of the caller and restarts its lifetime.</summary>
    protected BaseVFXRendererController Begin(VFXParameters parameters)
    {
        var key = KeyOf(parameters.InstanceIdentificator);
        // The instance may have been destroyed together with the object it was attached to.
        if (Instantiate || !existingInstances.TryGetValue(key, out var instance) || !instance.RendererController.IsAlive())
        {
            var made = CreateVFXInstance(parameters);
            instance = new(made.Get<BaseVFXRendererController>()
                ?? throw new VFXException($"{RendererControllerTemplate} shows no effect."));
            key = Instantiate ? made.Id : key;
        }
        existingInstances[key] = instance with { StartTime = Now };
        return instance.RendererController;
    }

    private int KeyOf(int identificator) => Singleton ? 0 : identificator;

    private void StopEffect(int key)
    {
        if (!existingInstances.TryGetValue(key, out var instance))
            return;
        var isThere = instance.RendererController.IsAlive();
        if (isThere)
            instance.RendererController.Stop();
        if (isThere && !Oneshot)
            return;
        existingInstances.Remove(key);
        if (isThere)
            poolManager?.ReturnToPool(instance.RendererController);
    }

    private readonly record struct VFXInstanceInfo(BaseVFXRendererController RendererController, double StartTime = -1);
}

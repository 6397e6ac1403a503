using System.Numerics;

namespace Drelan.Bindwell.Core;

/// <summary>Base of the contexts of a scene and of the application: holds their beans, and injects and starts them.</summary>
public abstract class BaseBindwellContext : Component, BindwellContext
{
    private readonly List<IBean> singletonBeans = [];
    private readonly HashSet<IBean> registered = [];
    private readonly BeanLookup lookup;
    private readonly PrototypePools prototypes;

    protected BaseBindwellContext()
    {
        lookup = new(this);
        prototypes = new(this, lookup);
    }

    /// <summary>
    /// Templates that are instantiated below the context when it starts. All beans of the instances belong to the context.
    /// </summary>
    public IReadOnlyList<Template> SingletonBeanTemplates { get; set; } = [];

    /// <summary>
    /// Scene objects whose beans belong to the context, even while they are inactive. They are activated once all beans have
    /// started.
    /// </summary>
    public IReadOnlyList<SceneObject> SingletonBeanPresetObjects { get; set; } = [];

    /// <summary>Templates whose pools are created at the start, so that prototypes are found by the types of their beans.</summary>
    public IReadOnlyList<Template> PrototypeBeanTemplates { get; set; } = [];

    /// <summary>Whether a missing bean is replaced by a substitute from <see cref="Mocks"/> instead of throwing.</summary>
    public bool IsTestContext { get; set; }

    /// <summary>The beans of this context by the types they are found under.</summary>
    public MultiMap<Type, IBean> SingletonContext => lookup.Singletons;

    public bool IsTest() => IsTestContext;

    public T GetBean<T>(IBean? contextBean = null) where T : class => (T)lookup.One(typeof(T), prototypes.Find(contextBean));

    public T GetBean<T>(SceneObject? ownObject) where T : class => (T)lookup.One(typeof(T), prototypes.Require(ownObject));

    public IList<T> GetBeans<T>(IBean? contextBean = null) where T : class => lookup.All<T>(typeof(T), prototypes.Find(contextBean));

    public IList<T> GetBeans<T>(SceneObject? ownObject) where T : class => lookup.All<T>(typeof(T), prototypes.Require(ownObject));

    public T? FarBean<T>(IBean? closestMasterBean = null) where T : class => FindFarBeans<T>(closestMasterBean).FirstOrDefault();

    public IList<T> FarBeans<T>(IBean? closestMasterBean = null) where T : class => [.. FindFarBeans<T>(closestMasterBean)];

    public SceneObject? GetOwnObject(IBean? contextBean) => prototypes.Find(contextBean)?.SceneObject;

    public T InjectDependenciesTo<T>() where T : class => InjectDependenciesTo<T>(typeof(T));

    public T InjectDependenciesTo<T>(Type type) where T : class => type.IsAssignableTo(typeof(Component))
        ? throw new BindwellException(
            $"{type.FullName} is a component, and prototype beans of components are not supported. Make it part of a template.")
        : InjectDependenciesTo((T)Activator.CreateInstance(type, nonPublic: true)!);

    public T InjectDependenciesTo<T>(T target) where T : class
    {
        lookup.Inject(target, null);
        (target as IPostInject)?.PostInject();
        return target;
    }

    public T? CreatePrototype<T>(IBean? masterBean, SceneObject? parent = null) where T : class =>
        CreatePrototype<T>(Vector3.Zero, Quaternion.Identity, masterBean, parent);

    public T? CreatePrototype<T>(Vector3 position, Quaternion rotation, IBean? masterBean, SceneObject? parent = null) where T : class =>
        CreatePrototype<T>(position, rotation, parent, GetOwnObject(masterBean));

    public T? CreatePrototype<T>(SceneObject? parent = null, SceneObject? masterObject = null) where T : class =>
        CreatePrototype<T>(Vector3.Zero, Quaternion.Identity, parent, masterObject);

    public T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent = null, SceneObject? masterObject = null)
        where T : class => CreatePrototypeFromTemplate<T>(template, Vector3.Zero, Quaternion.Identity, parent, masterObject);

    public T? CreatePrototypeFromTemplate<T>(Template template, SceneObject? parent, IBean? masterBean) where T : class =>
        CreatePrototypeFromTemplate<T>(template, parent, GetOwnObject(masterBean));

    public T? CreatePrototypeFromTemplate<T>(
        Template template, Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null)
        where T : class => CreatePrototype<T>(position, rotation, parent, masterObject, prototypes.For(template));

    public T? CreatePrototypeFromTemplate<T>(
        Template template, Vector3 position, Quaternion rotation, SceneObject? parent, IBean? masterBean)
        where T : class => CreatePrototypeFromTemplate<T>(template, position, rotation, parent, GetOwnObject(masterBean));

    public T? CreatePrototype<T>(
        Vector3 position, Quaternion rotation, SceneObject? parent = null, SceneObject? masterObject = null, PoolConfig? pool = null)
        where T : class => prototypes.Take<T>(
            pool ?? prototypes.For(typeof(T)), position, rotation, parent, prototypes.Require(masterObject));

    public PoolConfig InitPoolingTemplate(Template template, int initialCount = 2) => prototypes.Register(template, initialCount);

    /// <summary>Returns the pool of the template with this name, or null if none has been set up.</summary>
    public PoolConfig? GetConfig(string templateName) => prototypes.Named(templateName);

    public PoolConfig? GetConfig(Template template) => GetConfig(template.Name);

    public bool AddBeforeReturnEvent(IBean? bean, ContextEvent callback) => AddBeforeReturnEvent(GetOwnObject(bean), callback, bean);

    public bool AddBeforeReturnEvent(SceneObject? ownObject, ContextEvent callback, IBean? bean = null)
    {
        if (prototypes.Find(ownObject) is not { } prototype)
            return false;
        prototype.Callbacks.Add((callback, bean));
        return true;
    }

    public void MakeBeanKnowALoss<T>(T watcher, IBean? lostBean) where T : class, IKnowALoss =>
        MakeBeanKnowALoss(watcher, GetOwnObject(lostBean), lostBean);

    public void MakeBeanKnowALoss<T>(T watcher, SceneObject? lostObject, IBean? lostBean = null) where T : class, IKnowALoss
    {
        // The watcher may have returned to its pool in the meantime and have another user now: then it is not told.
        var own = prototypes.Find(watcher);
        var use = own?.Uses;
        AddBeforeReturnEvent(
            lostObject,
            (pooled, bean) =>
            {
                if (own is null || (own.IsInUse && own.Uses == use))
                    watcher.KnowALoss(pooled, bean);
            },
            lostBean);
    }

    public bool ReturnBean(SceneObject? ownObject) => prototypes.Return(prototypes.Find(ownObject));

    public bool ReturnBean(IBean? bean) => prototypes.Return(prototypes.Find(bean));

    public bool ReturnBeanWithDelay(IBean? bean, float delay) => ReturnBeanWithDelay(GetOwnObject(bean), delay);

    public bool ReturnBeanWithDelay(SceneObject? ownObject, float delay)
    {
        if (prototypes.Find(ownObject) is null)
            return false;
        After(delay, () => ReturnBean(ownObject));
        return true;
    }

    public Template? TemplateOf(SceneObject? ownObject) => prototypes.Find(ownObject)?.Pool.Template;

    /// <summary>The beans and prototypes of this context as indented text.</summary>
    public System.Text.StringBuilder DebugContext() => ContextDump.Write(lookup.Singletons, prototypes.InUse);

    /// <summary>
    /// Creates, finds, injects and starts all beans, then activates their objects. If one of them throws, the scene's objects never
    /// run, because their services would be missing.
    /// </summary>
    protected void InitBeans()
    {
        var scene = SceneObject.Scene!;
        try
        {
            InitBeans(scene);
        }
        catch
        {
            scene.HoldCallbacks();
            throw;
        }
    }

    /// <summary>Sets the beans of the application, which this context searches after its own.</summary>
    protected void SetGlobalContext(MultiMap<Type, IBean> global) => lookup.Global = global;

    /// <summary>Called for each root object whose beans were added because of its <see cref="SingletonAttribute"/>.</summary>
    protected virtual void ScannedSingletonDestroyOnLoad(SceneObject root) { }

    /// <summary>
    /// Whether a root object has a component with <see cref="SingletonAttribute"/>, so that its beans belong to the context.
    /// </summary>
    protected static bool IsMarked(SceneObject root) => root.Components.Any(component => BeanClass.Of(component).IsSingleton);

    private void InitBeans(Scene scene)
    {
        foreach (var template in PrototypeBeanTemplates)
            prototypes.SetUp(InitPoolingTemplate(template));
        SceneObject[] given =
        [
            .. SingletonBeanPresetObjects,
            .. SingletonBeanTemplates.Select(template => template.Instantiate(SceneObject, Vector3.Zero, Quaternion.Identity)),
        ];
        Register(this);
        foreach (var bean in given.SelectMany(root => root.AllBelow<IBean>(inactiveToo: true)))
            Register(bean);
        var marked = ScanForSingletons(scene.Roots.Except([SceneObject, .. given]).ToArray());
        foreach (var bean in singletonBeans)
            lookup.Inject(bean, null);
        StartOrder.Run(this, singletonBeans, lookup.Global);
        foreach (var root in given.Concat(marked))
            root.SetActive(true);
    }

    private List<SceneObject> ScanForSingletons(IEnumerable<SceneObject> roots)
    {
        var marked = roots.Where(IsMarked).ToList();
        foreach (var root in marked)
        {
            foreach (var bean in root.AllBelow<IBean>())
                if (!registered.Contains(bean))
                    Register(bean);
            ScannedSingletonDestroyOnLoad(root);
        }
        return marked;
    }

    private void Register(IBean bean)
    {
        foreach (var key in BeanClass.Of(bean).Keys)
            lookup.Singletons.Add(key, bean);
        if (registered.Add(bean))
            singletonBeans.Add(bean);
    }

    private IEnumerable<T> FindFarBeans<T>(IBean? closestMasterBean) => prototypes.Provides(typeof(T))
        ? lookup.Far<T>(prototypes.InUse, closestMasterBean)
        : throw new NoSuchBeanException($"Cannot find related pool config to bean type: {typeof(T).FullName}");
}

namespace Drelan.Bindwell.Core;

/// <summary>A pooled object with its beans and, while it is in use, its master and children.</summary>
internal sealed class Prototype(SceneObject sceneObject, PoolConfig pool)
{
    private readonly List<IBean> found = [];
    private readonly List<IBean> foundNow = [];

    public SceneObject SceneObject { get; } = sceneObject;

    public PoolConfig Pool { get; } = pool;

    /// <summary>
    /// The prototype that this one was taken for: its beans are found from here, too, and both return to their pools together.
    /// </summary>
    public Prototype? Master { get; private set; }

    /// <summary>The prototypes that were taken for this one, in the order they were taken.</summary>
    public List<Prototype> Children { get; } = [];

    /// <summary>The beans of this object by the types they are found under.</summary>
    public MultiMap<Type, IBean> Beans { get; } = [];

    /// <summary>The beans of this object, grouped by class.</summary>
    public List<(IBean Bean, BeanClass Class)> Components { get; } = [];

    public ReturnCallbacks<(ContextEvent Callback, IBean? Bean)> Callbacks { get; } = new();

    public bool IsReturning { get; set; }

    public bool IsInUse { get; private set; }

    /// <summary>How often this prototype has been taken from its pool. Distinguishes one use from the next.</summary>
    public int Uses { get; private set; }

    public void Begin(Prototype? master)
    {
        (IsInUse, Master) = (true, master);
        Uses++;
        master?.Children.Add(this);
    }

    public void End()
    {
        IsInUse = false;
        Master?.Children.Remove(this);
        Master = null;
        foreach (var child in Children)
            child.Master = null;
        Children.Clear();
    }

    /// <summary>Searches the object for its beans. Returns whether they differ from those of the last use, which is rare.</summary>
    public bool FindBeans()
    {
        foundNow.Clear();
        SceneObject.CollectBelow(foundNow, inactiveToo: true);
        if (HasSame())
            return false;
        found.Clear();
        found.AddRange(foundNow);
        Components.Clear();
        foreach (var type in Pool.IBeanComponents)
            Components.AddRange(found.Where(bean => bean.GetType() == type).Select(bean => (bean, BeanClass.Of(bean))));
        Beans.Clear();
        foreach (var (bean, known) in Components)
            foreach (var key in known.Keys)
                Beans.Add(key, bean);
        return true;
    }

    private bool HasSame()
    {
        if (found.Count != foundNow.Count)
            return false;
        for (var i = 0; i < found.Count; i++)
            if (found[i] != foundNow[i])
                return false;
        return true;
    }
}

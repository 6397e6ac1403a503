namespace Drelan.Bindwell.Core;

/// <summary>One use of a pooled object, from its taking to its return.</summary>
internal sealed class Prototype
{
    public Prototype(SceneObject sceneObject, PoolConfig pool, Prototype? master)
    {
        SceneObject = sceneObject;
        Pool = pool;
        Master = master;
        master?.Children.Add(this);
        var found = sceneObject.AllBelow<IBean>(inactiveToo: true);
        foreach (var type in pool.IBeanComponents)
            Components.AddRange(found.Where(bean => bean.GetType() == type));
        foreach (var bean in Components)
            foreach (var key in BeanClass.Of(bean).Keys)
                Beans.Add(key, bean);
    }

    public SceneObject SceneObject { get; }

    public PoolConfig Pool { get; }

    /// <summary>Whose beans its own beans find too, and with which it goes back.</summary>
    public Prototype? Master { get; private set; }

    /// <summary>Those taken for this one, in the order they were taken.</summary>
    public List<Prototype> Children { get; } = [];

    /// <summary>Its beans by their types.</summary>
    public MultiMap<Type, IBean> Beans { get; } = [];

    /// <summary>Its beans, class by class.</summary>
    public List<IBean> Components { get; } = [];

    public ReturnCallbacks<(ContextEvent Callback, IBean? Bean)> Callbacks { get; } = new();

    public bool IsReturning { get; set; }

    public bool IsOver { get; private set; }

    public void End()
    {
        IsOver = true;
        Master?.Children.Remove(this);
        Master = null;
        foreach (var child in Children)
            child.Master = null;
        Children.Clear();
    }
}

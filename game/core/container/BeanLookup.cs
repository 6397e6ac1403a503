namespace Drelan.Bindwell.Core;

/// <summary>
/// Finds beans by type. Searches a prototype, its masters, the context, the application and, last, the substitutes of tests.
/// </summary>
internal sealed class BeanLookup(BaseBindwellContext context)
{
    private MultiMap<Type, IBean> global = [];

    public MultiMap<Type, IBean> Singletons { get; } = [];

    /// <summary>The beans of the application. The map is shared, so that beans which are added to it later are found, too.</summary>
    public MultiMap<Type, IBean> Global
    {
        get => global;
        set => global = global.Count == 0 ? value : throw new BindwellException("GlobalContext is already set");
    }

    public object One(Type type, Prototype? own)
    {
        for (var at = own; ; at = at.Master)
        {
            if (BeansOf(at).TryGetValue(type, out var bean))
                return bean;
            if (at is null)
                break;
        }
        if (global.TryGetValue(type, out var globalBean))
            return globalBean;
        return context.IsTest()
            ? Mocks.GetMock(type)
            : throw new NoSuchBeanException($"Couldn't resolve bean by type: {type.FullName}");
    }

    public List<T> All<T>(Type type, Prototype? own)
    {
        var found = new List<T>();
        for (var at = own; ; at = at.Master)
        {
            BeansOf(at).CollectValues(type, found);
            if (at is null)
                break;
        }
        global.CollectValues(type, found);
        if (context.Engine.Options.DevelopmentBuild)
            Mocks.CollectMocks(type, found);
        return found;
    }

    public void Inject(object target, Prototype? own) => Inject(target, BeanClass.Of(target), own);

    public void Inject(object target, BeanClass known, Prototype? own)
    {
        foreach (var field in known.Fields)
            field.Set(target, this, own);
    }

    /// <summary>
    /// Returns the beans of each prototype and its masters, up to and including the prototype that holds the closest master.
    /// </summary>
    public IEnumerable<T> Far<T>(IEnumerable<Prototype> prototypes, IBean? closestMaster)
    {
        foreach (var prototype in prototypes)
            for (var at = prototype; ; at = at.Master)
            {
                foreach (var bean in BeansOf(at).ValuesByKey<T>(typeof(T)))
                    yield return bean;
                if (at is null || (closestMaster is not null && IsFirst(BeansOf(at), closestMaster)))
                    break;
            }
    }

    private static bool IsFirst(MultiMap<Type, IBean> beans, IBean bean) =>
        beans.TryGetValue(bean.GetType(), out var first) && first == bean;

    private MultiMap<Type, IBean> BeansOf(Prototype? prototype) => prototype?.Beans ?? Singletons;
}

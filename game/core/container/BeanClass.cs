using System.Collections.Concurrent;
using System.Reflection;

namespace Drelan.Bindwell.Core;

/// <summary>What the container knows about a class by reflection. Found once for each class and shared by all running games.</summary>
internal sealed class BeanClass
{
    private static readonly ConcurrentDictionary<Type, BeanClass> known = new();

    /// <summary>Types that never serve as keys, because too many beans share them.</summary>
    private static readonly HashSet<Type> ignoredTypes =
        [typeof(Component), typeof(IBean), typeof(IPostResolved), typeof(IPreReturned), typeof(IKnowALoss)];

    private BeanClass(Type type)
    {
        Keys = [.. FindKeys(type)];
        if (IsInjectable(type))
            VisibleFields = [.. FindFields(type, BindingFlags.Default)];
        Fields = [.. VisibleFields, .. FindHiddenFields(type)];
        Dependencies = type.GetCustomAttribute<PostResolveDependencyAttribute>(inherit: true)?.Dependencies;
        IsSingleton = type.IsDefined(typeof(SingletonAttribute), inherit: false);
    }

    /// <summary>
    /// The types that a bean of this class is found under: its bean interfaces, then its class and the bean classes above.
    /// </summary>
    public IReadOnlyList<Type> Keys { get; }

    /// <summary>All fields that the container sets, including the private ones of base classes.</summary>
    public InjectedField[] Fields { get; }

    /// <summary>The fields that the container sets, without the private ones of base classes.</summary>
    public InjectedField[] VisibleFields { get; } = [];

    /// <summary>The types whose start hooks run before those of this class. Null if neither the class nor a base class lists any.</summary>
    public IReadOnlyList<Type>? Dependencies { get; }

    public bool IsSingleton { get; }

    public static BeanClass Of(object target) => known.GetOrAdd(target.GetType(), type => new(type));

    private static IEnumerable<Type> FindKeys(Type type)
    {
        foreach (var contract in type.GetInterfaces())
            if (IsBean(contract) && !ignoredTypes.Contains(contract))
                yield return contract;
        for (var at = type; at is not null && IsBean(at) && !ignoredTypes.Contains(at); at = at.BaseType)
            yield return at;
    }

    private static IEnumerable<InjectedField> FindHiddenFields(Type type)
    {
        if (!IsInjectable(type))
            yield break;
        for (var at = type.BaseType; at is not null && IsInjectable(at); at = at.BaseType)
            foreach (var field in FindFields(at, BindingFlags.DeclaredOnly))
                if (field.IsPrivate)
                    yield return field;
    }

    private static IEnumerable<InjectedField> FindFields(Type type, BindingFlags which) =>
        from field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | which)
        where field.IsDefined(typeof(InjectAttribute))
        select new InjectedField(field);

    private static bool IsBean(Type type) => type.IsAssignableTo(typeof(IBean));

    private static bool IsInjectable(Type type) => IsBean(type) || type.IsAssignableTo(typeof(ISubBean));
}

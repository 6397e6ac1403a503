namespace Drelan.Bindwell.Core;

/// <summary>The pool of one template's prototypes.</summary>
public sealed class PoolConfig
{
    internal PoolConfig(Template template, int initialCount)
    {
        Template = template;
        InitialCount = initialCount;
        var beans = template.Model.AllBelow<IBean>(inactiveToo: true);
        IBeanComponents = [.. beans.Select(bean => bean.GetType()).Distinct()];
        BeanTypes = [.. beans.SelectMany(bean => BeanClass.Of(bean).Keys)];
    }

    public Template Template { get; }

    /// <summary>How many instances are created when the pool is set up.</summary>
    public int InitialCount { get; }

    /// <summary>The most instances that may exist at once.</summary>
    public int MaximumCount { get; set; } = 100;

    public int ItemsInUse { get; internal set; }

    /// <summary>The classes of the beans on the template.</summary>
    public IReadOnlyList<Type> IBeanComponents { get; }

    /// <summary>The types that the beans of the template are found under, bean by bean. May contain a type more than once.</summary>
    public IReadOnlyList<Type> BeanTypes { get; }

    /// <summary>The free instances. Null until the pool is set up.</summary>
    internal ParkedInstances? Parked { get; set; }
}

namespace Drelan.Bindwell.Core;

/// <summary>The prototypes of one template.</summary>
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

    /// <summary>How many instances are made at first.</summary>
    public int InitialCount { get; }

    /// <summary>How many instances there may be.</summary>
    public int MaximumCount { get; set; } = 100;

    public int ItemsInUse { get; internal set; }

    /// <summary>The classes of its beans.</summary>
    public IReadOnlyList<Type> IBeanComponents { get; }

    /// <summary>The types its beans are found by, bean by bean.</summary>
    public IReadOnlyList<Type> BeanTypes { get; }

    /// <summary>None until the pool is set up.</summary>
    internal ParkedInstances? Parked { get; set; }
}

using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Dependency;

/// <summary>Records the order in which the beans of the scene are started.</summary>
[Singleton]
public sealed class CallOrder : Component, IBean
{
    private readonly List<Type> calls = [];

    public IReadOnlyList<Type> Calls => calls;

    public void Call(Type type) => calls.Add(type);
}

public abstract class OrderBean : Component, IPostResolved
{
    [Inject] private readonly CallOrder callOrder = null!;

    public void PostResolved() => callOrder.Call(GetType());
}

[PostResolveDependency(typeof(BeanB), typeof(BeanC), typeof(BeanD))]
public sealed class BeanA : OrderBean;

[PostResolveDependency(typeof(BeanG))]
public sealed class BeanB : OrderBean;

[PostResolveDependency(typeof(BeanD), typeof(BeanE))]
public sealed class BeanC : OrderBean;

public sealed class BeanD : OrderBean;

public sealed class BeanE : OrderBean;

[PostResolveDependency(typeof(BeanG), typeof(BeanE))]
public sealed class BeanF : OrderBean;

public sealed class BeanG : OrderBean;

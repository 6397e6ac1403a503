using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

public interface IGlobalBean : IBean;

public interface IGlobalBean2 : IBean;

public interface IGlobalPrototypeBean : IBean;

public interface IPrototypeBean3 : IBean;

public interface ISingletonBean : IBean;

/// <summary>Names a bean of a scene that is not there when it starts.</summary>
[Singleton]
[PostResolveDependency(typeof(SingletonBean))]
public sealed class GlobalBean : Component, IGlobalBean, IPostResolved
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;

    public void PostResolved() { }
}

public sealed class GlobalBean2 : Component, IGlobalBean2
{
    [Inject] public readonly IGlobalBean GlobalBean = null!;
}

public sealed class GlobalPrototypeBean : Component, IGlobalPrototypeBean
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;
    [Inject] public readonly BindwellContext Context = null!;
}

public sealed class PrototypeBean3 : Component, IPrototypeBean3
{
    [Inject] public readonly IGlobalBean GlobalBean = null!;
    [Inject] public readonly ISingletonBean SingletonBean = null!;
}

/// <summary>Names a bean of the application, which it need not wait for.</summary>
[Singleton]
[PostResolveDependency(typeof(GlobalBean))]
public sealed class SingletonBean : Component, ISingletonBean, IPostResolved
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;

    public bool IsStarted { get; private set; }

    public void PostResolved() => IsStarted = true;
}

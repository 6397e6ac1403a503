using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

public interface IGlobalBean : IBean
{
    string DoWork();
}

public interface IGlobalBean2 : IBean
{
    string DoWork();
}

public interface IGlobalPrototypeBean : IBean
{
    string DoWork();
}

public interface IPrototypeBean3 : IBean
{
    string DoWork();
}

public interface ISingletonBean : IBean
{
    string DoWork();
}

/// <summary>Depends on a bean of a scene, which does not exist yet when this bean starts.</summary>
[Singleton]
[PostResolveDependency(typeof(SingletonBean))]
public sealed class GlobalBean : Component, IGlobalBean, IPostResolved
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;

    public string DoWork() => "GlobalBean.DoWork";

    public void PostResolved() { }
}

public sealed class GlobalBean2 : Component, IGlobalBean2
{
    [Inject] public readonly IGlobalBean GlobalBean = null!;

    public string DoWork() => "GlobalBean2.DoWork";
}

public sealed class GlobalPrototypeBean : Component, IGlobalPrototypeBean
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;
    [Inject] public readonly BindwellContext Context = null!;

    public string DoWork() => "GlobalPrototypeBean.DoWork";
}

public sealed class PrototypeBean3 : Component, IPrototypeBean3
{
    [Inject] public readonly IGlobalBean GlobalBean = null!;
    [Inject] public readonly ISingletonBean SingletonBean = null!;

    public string DoWork() => "PrototypeBean3.DoWork";
}

/// <summary>Depends on a bean of the application, which has started before the scene.</summary>
[Singleton]
[PostResolveDependency(typeof(GlobalBean))]
public sealed class SingletonBean : Component, ISingletonBean, IPostResolved
{
    [Inject] public readonly IGlobalBean2 GlobalBean2 = null!;

    public bool IsStarted { get; private set; }

    public string DoWork() => "SingletonBean.DoWork";

    public void PostResolved() => IsStarted = true;
}

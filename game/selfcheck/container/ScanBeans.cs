using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.SingletonAnnotation;

public interface ISaBean : IBean
{
    IInsideBean GetBean();
}

public interface IInsideBean : IBean;

public interface IOnSceneBean : IBean;

public interface IOnSceneBean2 : IBean;

public sealed class SaBean : Component, ISaBean
{
    [Inject] private readonly IInsideBean insideBean = null!;

    public IInsideBean GetBean() => insideBean;
}

public sealed class InsideBean : Component, IInsideBean
{
    [Inject] public readonly ISaBean SaBean = null!;
    [Inject] public readonly IOnSceneBean OnSceneBean = null!;
}

[Singleton]
public sealed class OnSceneBean : Component, IOnSceneBean
{
    [Inject] public readonly IInsideBean InsideBean = null!;
    [Inject] public readonly ISaBean SaBean = null!;
}

/// <summary>Has no <see cref="SingletonAttribute"/>, so the context must not find it.</summary>
public sealed class OnSceneBean2 : Component, IOnSceneBean2
{
    [Inject] public readonly IInsideBean InsideBean = null!;
    [Inject] public readonly ISaBean SaBean = null!;
}

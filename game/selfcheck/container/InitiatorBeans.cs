using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test.Integration.InitGlobalContext;

public interface IInitableGlobalBean : IBean;

public interface IInitiatorLocalBean : IBean;

public interface IInitiatorBean : IBean
{
    /// <summary>Whether the context of the application exists. Throws if it has never been created.</summary>
    bool ReadyToWork();
}

[Singleton]
[PostResolveDependency]
public sealed class InitableGlobalBean : Component, IInitableGlobalBean, IPostResolved
{
    public void PostResolved() { }
}

public sealed class InitiatorLocalBean : Component, IInitiatorLocalBean;

/// <summary>Belongs to a scene that loads the application first, as this bean needs one of the application's beans.</summary>
[Singleton]
[PostResolveDependency]
public sealed class InitiatorBean : Component, IInitiatorBean, IPostResolved
{
    [Inject] public readonly IInitableGlobalBean InitableGlobalBean = null!;
    [Inject] public readonly IInitiatorLocalBean InitiatorLocalBean = null!;

    public void PostResolved() { }

    public bool ReadyToWork() => GlobalContext.Instance.IsAlive();
}

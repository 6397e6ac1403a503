using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

/// <summary>Checks in every scene that a bean is first injected, then started, and only then runs.</summary>
[PostResolveDependency(typeof(ITestBeanTwo))]
public abstract class InkoveOrderBeanBase : Component, IPostResolved, IPreReturned
{
    [Inject] public readonly ITestBeanTwo? AttrBeanInject = null;

    [Inject] private readonly ITestBeanTwo privateAttrBeanInject = null!;

    private bool isStarted;

    public ITestBeanTwo PrivateAttrBeanInject => privateAttrBeanInject;

    public void PostResolved()
    {
        isStarted = true;
        if (AttrBeanInject is null)
            throw new Utils.BindwellTestException("[Inject] value should be set already, but not. FAILED");
    }

    public void PreReturned() => isStarted = false;

    protected override void OnStart()
    {
        if (!isStarted)
            throw new Utils.BindwellTestException("PostResolved() should be called before Start(), but not. FAILED");
    }
}

public sealed class InkoveOrderBean : InkoveOrderBeanBase;

[PostResolveDependency]
public sealed class InkoveOrderBean2 : InkoveOrderBeanBase;

using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

public interface IMockedBean : IBean
{
    void DoWork();
}

/// <summary>Calls the substitute that is injected by itself, and then all those that are injected as an array.</summary>
[PostResolveDependency(typeof(IMockedBean))]
public sealed class MocksBeanTest : Component, IPostResolved
{
    [Inject] private readonly IMockedBean mockedBean = null!;
    [Inject] private readonly IMockedBean[] mockedBeans = null!;

    public void PostResolved()
    {
        mockedBean.DoWork();
        foreach (var bean in mockedBeans)
            bean.DoWork();
    }
}

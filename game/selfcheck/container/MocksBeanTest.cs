using Drelan.Bindwell.Core;

namespace Drelan.Bindwell.Test;

public interface IMockedBean : IBean
{
    void DoWork();
}

/// <summary>Calls the substitute that it gets alone, and then all of them.</summary>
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

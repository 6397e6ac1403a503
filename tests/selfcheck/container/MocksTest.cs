using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Kesh.Common.TestHelpers;
using NSubstitute;

namespace Drelan.Bindwell.Test.Integration.Mocking;

public sealed class MocksTest : BaseLoadSceneForTest
{
    protected override string SceneName => "MocksTestScene";

    /// <summary>A single field gets the first substitute, and a list gets all of them.</summary>
    [SelfCheckScenario]
    public IEnumerator Inject_mocks()
    {
        var (first, second) = (TestUtils.Mock<IMockedBean>(), TestUtils.Mock<IMockedBean>());
        yield return LoadScene();
        first.Received(2).DoWork();
        second.Received(1).DoWork();
    }
}

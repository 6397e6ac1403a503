using System.Collections;
using Drelan.Bindwell.Example;
using Drelan.Bindwell.Test.Hack;
using Drelan.Kesh.Common.TestHelpers;
using NSubstitute;

namespace Drelan.Bindwell.Test.Integration.MocksAutoCreationTest;

public sealed class MocksAutoCreationTest : BaseLoadSceneForTest
{
    protected override string SceneName => "MocksAutoCreationTestScene";

    [SelfCheckScenario]
    public IEnumerator Test_mocks_works_properly()
    {
        TestUtils.Mock<IMockCalculator>().Add(0, 0).ReturnsForAnyArgs(10);
        yield return LoadScene();
        var initiator = context.GetBean<ITestMocksCreationInitiator>();
        initiator.CreateObject("String 1");
        initiator.CreateObject("String 2");
        initiator.UndoAll();
        Assert.Equal(10, initiator.Calculator.Add(10, 5));
        context.GetBean<IPoolManager>().Received().GetFromPool("String 2");
    }
}

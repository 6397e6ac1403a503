using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration.Hooks;
using Drelan.Kesh.Common.TestHelpers;
using NSubstitute;

namespace Drelan.Bindwell.Test.Integration.Hook;

public sealed class ResolveReturnHooksTest : BaseLoadSceneForTest
{
    protected override string SceneName => "HooksTestScene";

    [SelfCheckScenario]
    public IEnumerator PostResolved_by_singleton_bean()
    {
        var hooks = TestUtils.Mock<IHookProcessor>();
        yield return LoadScene();
        hooks.Received(1).PostResolved();
    }

    [SelfCheckScenario]
    public IEnumerator PostResolved_and_PreReturned_by_prototype_bean()
    {
        var hooks = TestUtils.Mock<IHookProcessor>();
        yield return LoadScene();
        Assert.True(context.ReturnBean(context.CreatePrototype<HooksProto>()));
        hooks.Received(2).PostResolved();
        hooks.Received(1).PreReturned();
    }
}

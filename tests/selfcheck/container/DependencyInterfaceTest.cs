using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Bindwell.Test.Dependency.DependencyInterface;

public sealed class DependencyInterfaceTest : BaseLoadSceneForTest
{
    protected override string SceneName => "DependencyInterfaceTestScene";

    [SelfCheckScenario]
    public IEnumerator Dependency_interface_test()
    {
        yield return LoadScene();
        Assert.True(context.GetBean<BeanA>().Postresolved);
    }
}

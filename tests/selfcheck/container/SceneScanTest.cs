using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.SingletonAnnotation;

namespace Drelan.Bindwell.Test.Integration.SceneScan;

public sealed class SceneScanTest : BaseLoadSceneForTest
{
    protected override string SceneName => "SceneScanTest";

    [SelfCheckScenario]
    public IEnumerator Inject_scanned_bean()
    {
        yield return LoadScene();
        var inside = (InsideBean)context.GetBean<IInsideBean>();
        var other = context.GetBean<ISaBean>();
        var marked = context.GetBean<OnSceneBean>();
        Assert.Same(inside, other.GetBean());
        Assert.Equal((marked, other), (inside.OnSceneBean, inside.SaBean));
        Assert.Equal((inside, other), (marked.InsideBean, marked.SaBean));
        Assert.True(inside.IsActive && marked.IsActive);
    }

    [SelfCheckScenario]
    public IEnumerator Try_bean_without_singleton_attribute()
    {
        yield return LoadScene();
        Assert.Equal(
            "Couldn't resolve bean by type: Drelan.Bindwell.Test.SingletonAnnotation.OnSceneBean2",
            Assert.Throws<NoSuchBeanException>(() => context.GetBean<OnSceneBean2>()).Message);
    }
}

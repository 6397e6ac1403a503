using System.Collections;
using Drelan.Bindwell.Test.Hack;

namespace Drelan.Bindwell.Test.Integration;

public sealed class ResolveSingletonTest : BaseLoadSceneForTest
{
    protected override string SceneName => "BindwellTest";

    [SelfCheckScenario]
    public IEnumerator By_class()
    {
        yield return LoadScene();
        var bean = context.GetBean<TestBean>();
        Assert.Equal("DoWork", bean.DoWork());
        Assert.Equal(1, bean.PostResolvedCount);
    }

    [SelfCheckScenario]
    public IEnumerator By_interface()
    {
        yield return LoadScene();
        Assert.Equal("DoWork2", context.GetBean<ITestBean>().DoWork2());
    }

    [SelfCheckScenario]
    public IEnumerator By_ICollection()
    {
        yield return LoadScene();
        AssertBothBeans(context.GetBeans<ITestBeanTwo>());
    }

    [SelfCheckScenario]
    public IEnumerator With_injects_by_class()
    {
        yield return LoadScene();
        Assert.Equal("singletonBeanWithInjects.DoWork", context.GetBean<SingletonBeanWithInjects>().DoWork());
        Assert.Equal("singletonBeanWithInjects.DoWork", context.GetBean<SingletonBeanWithInjectsBase>().DoWork());
    }

    [SelfCheckScenario]
    public IEnumerator Via_Inject_Attr()
    {
        yield return LoadScene();
        var bean = context.GetBean<SingletonBeanWithInjects>();
        Assert.Equal("DoWork", bean.TestBean.DoWork());
        Assert.Same(context.GetBean<TestBean>(), bean.TestBean);
        Assert.Same(bean.TestBean, bean.TestBeanByInterface);
    }

    [SelfCheckScenario]
    public IEnumerator By_array_via_InjectAttr()
    {
        yield return LoadScene();
        AssertBothBeans(context.GetBean<SingletonBeanWithInjects>().TestBeanTwoArray);
    }

    [SelfCheckScenario]
    public IEnumerator By_ICollection_via_Inject_Attr()
    {
        yield return LoadScene();
        AssertBothBeans(context.GetBean<SingletonBeanWithInjects>().TestBeanTwoCollection);
    }

    [SelfCheckScenario]
    public IEnumerator Within_private_field_in_base_class_via_inject()
    {
        yield return LoadScene();
        Assert.Same(context.GetBeans<ITestBeanTwo>()[0], context.GetBean<InkoveOrderBean>().PrivateAttrBeanInject);
    }

    private void AssertBothBeans(ICollection<ITestBeanTwo> beans)
    {
        Assert.Equal(2, beans.Distinct().Count());
        Assert.All(beans, bean => Assert.Equal("DoWorkForTwo", bean.DoWorkForTwo()));
        Assert.Equal(context.GetBeans<ITestBeanTwo>(), beans);
    }
}

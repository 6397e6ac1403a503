using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.SingletonAnnotation;

namespace Drelan.Bindwell.Test.Integration;

public sealed class CommonResolveTests : BaseLoadSceneForTest
{
    protected override string SceneName => "BindwellTest";

    [SelfCheckScenario]
    public IEnumerator Rresolve_far_bean()
    {
        yield return LoadScene();
        var master = context.CreatePrototype<PrototypeBean>(context.GetBean<TestBean>())!;
        var first = context.CreatePrototype<SlaveBean>(master, master.SceneObject)!;
        var second = context.CreatePrototype<SlaveBean2>(master)!;
        Assert.Equal("SlaveBean2.DoWork", second.DoWork());
        Assert.Same(second, context.FarBean<SlaveBean2>(master));
        Assert.Equal([first, second], context.FarBeans<ISlaveBean>());
    }

    [SelfCheckScenario]
    public IEnumerator Far_resolve_null_or_empty_beans_without_exceptions()
    {
        yield return LoadScene();
        Assert.Null(context.FarBean<SlaveBean2>());
        Assert.Empty(context.FarBeans<ISlaveBean>());
        Assert.Throws<NoSuchBeanException>(() => context.FarBean<IInsideBean>());
    }

    [SelfCheckScenario]
    public IEnumerator Inejct_SceneContext_into_bean()
    {
        yield return LoadScene();
        var master = context.CreatePrototype<PrototypeBean>(context.GetBean<TestBean>())!;
        var slave = context.CreatePrototype<SlaveBean>(master)!;
        Assert.Equal("SlaveBean.DoWork", slave.DoWork());
        Assert.Same(context, slave.Context);
        Assert.Same(master, Assert.Single(slave.PrototypeBean));
    }

    [SelfCheckScenario]
    public IEnumerator Inejct_inactive_bean()
    {
        yield return LoadScene();
        var master = context.CreatePrototypeFromTemplate<PrototypeBean>(game.Engine.Templates["BindwellTest/ProtoMaster"])!;
        Assert.Same(master.SceneObject.Child("Inactive")!.Get<PrototypeBean2>(), master.BeanOnInactiveGameObject);
    }

    /// <summary>A field is filled only once, and never with beans that lie in a pool.</summary>
    [SelfCheckScenario]
    public IEnumerator Inejct_growing_collection()
    {
        yield return LoadScene();
        var scene = context.GetBean<CollectionInjectBean>();
        var master = context.CreatePrototype<CollectionInjectProto>(scene)!;
        var slave = context.CreatePrototype<CollectionInjectSlave>(master)!;
        Assert.Equal([scene], scene.ArrayBeans);
        Assert.Equal([master, scene], master.ArrayBeans);
        Assert.Equal([slave, master, scene], slave.ArrayBeans);
        Assert.All([scene, master, slave], bean => Assert.Same(bean, bean.Self));
    }
}

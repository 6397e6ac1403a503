using System.Collections;
using Drelan.Bindwell.Test.Hack;

namespace Drelan.Bindwell.Test.Integration;

public sealed class CreatePrototypeBean : BaseLoadSceneForTest
{
    protected override string SceneName => "BindwellTest";

    private TestBean Master => context.GetBean<TestBean>();

    [SelfCheckScenario]
    public IEnumerator By_interface()
    {
        yield return LoadScene();
        Assert.Equal("PrototypeBean.DoWork", context.CreatePrototype<IProtoOne>(Master)!.DoWork());
    }

    [SelfCheckScenario]
    public IEnumerator By_class_with_injected_bean_from_hierarchy()
    {
        yield return LoadScene();
        var bean = context.CreatePrototype<PrototypeBean>(Master)!;
        Assert.Equal("PrototypeBean.DoWork", bean.DoWork());
        Assert.Equal("HierarchyBean.DoWork", bean.HierarchyBean.DoWork());
        Assert.Same(bean.SceneObject.Child("Hierarchy")!.Get<HierarchyBean>(), bean.HierarchyBean);
    }

    [SelfCheckScenario]
    public IEnumerator By_base_abstract_class()
    {
        yield return LoadScene();
        Assert.Equal("PrototypeBean.DoWork", context.CreatePrototype<AbstractPrototypeBean>(Master)!.DoWork());
    }

    [SelfCheckScenario]
    public IEnumerator Slave_and_check_transform_parent()
    {
        yield return LoadScene();
        var parent = context.CreatePrototype<PrototypeBean>(Master)!;
        var slave = context.CreatePrototype<SlaveBean>(parent, parent.SceneObject)!;
        Assert.Equal("SlaveBean.DoWork", slave.DoWork());
        Assert.Same(parent.SceneObject, slave.SceneObject.Parent);
    }

    [SelfCheckScenario]
    public IEnumerator From_unregistred_prefab()
    {
        yield return LoadScene();
        var template = game.Engine.Templates["BindwellTest/ProtoSlave3"];
        Assert.Equal("SlaveBean3.DoWork", context.CreatePrototypeFromTemplate<SlaveBean3>(template)!.DoWork());
    }

    [SelfCheckScenario]
    public IEnumerator Which_has_duplicate_but_resolve_by_specific_prefab()
    {
        yield return LoadScene();
        var templates = game.Engine.Templates;
        var one = context.CreatePrototypeFromTemplate<SlaveBean3>(templates["BindwellTest/ProtoSlave3"])!;
        var other = context.CreatePrototypeFromTemplate<SlaveBean3>(context.GetBean<TestBeanTwo>().PrefabWithSlaveBean3!)!;
        Assert.NotSame(one, other);
        Assert.Same(templates["OtherProtoSlave3"], context.TemplateOf(other.SceneObject));
    }
}

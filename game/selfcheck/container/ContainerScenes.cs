using Drelan.Bindwell.Core;
using Drelan.Bindwell.Example;
using Drelan.Bindwell.Test.Dependency.InjectLoop;
using Drelan.Bindwell.Test.Integration;
using Drelan.Bindwell.Test.Integration.Hooks;
using Drelan.Bindwell.Test.Integration.MocksAutoCreationTest;
using Drelan.Bindwell.Test.SingletonAnnotation;

namespace Drelan.Bindwell.Test;

/// <summary>The scenes that check the container. Only the tests load them.</summary>
public static class ContainerScenes
{
    [Scene("BindwellTest")]
    public static void Resolution(SceneBuilder s) => s
        .Object("Beans", o => o
            .With<TestBean>()
            .With<TestBeanTwo>(bean => bean.PrefabWithSlaveBean3 = Template("OtherProtoSlave3"))
            .With<TestBeanTwo>()
            .With<SingletonBeanWithInjects>()
            .With<InkoveOrderBean>()
            .With<InkoveOrderBean2>()
            .With<CollectionInjectBean>())
        .Context(s.Scene.Find("Beans")!, "ProtoMaster", "ProtoSlave", "ProtoSlave2", "ProtoCollection", "ProtoCollectionSlave");

    [Scene("SceneScanTest")]
    public static void Scan(SceneBuilder s) => s
        .Object("Marked", Marked)
        .Object("Unmarked", o => o.With<OnSceneBean2>())
        .Object("Context", o => o.With<SceneContext>());

    [Scene("InjectLoopTest")]
    public static void InjectLoop(SceneBuilder s) => s
        .Object("Beans", o => o
            .Child("InjectLoopBean1", child => child.With<InjectLoopBean1>())
            .Child("InjectLoopBean2", child => child.With<InjectLoopBean2>())
            .Child("InjectLoopBean3", child => child.With<InjectLoopBean3>()))
        .Context(s.Scene.Find("Beans")!);

    [Scene("HooksTestScene")]
    public static void Hooks(SceneBuilder s) => s
        .Object("Beans", o => o.With<HooksBean>())
        .TestContext(s.Scene.Find("Beans")!, "ProtoHooks");

    [Scene("KnowALossTestScene")]
    public static void KnowALoss(SceneBuilder s) => s
        .Object("Beans", o => o.With<KnowALossBean>())
        .TestContext(s.Scene.Find("Beans")!, "ProtoMaster", "ProtoSlave", "ProtoKnowALoss");

    [Scene("MocksTestScene")]
    public static void Substitutes(SceneBuilder s) => s
        .Object("Beans", o => o.With<MocksBeanTest>())
        .TestContext(s.Scene.Find("Beans")!);

    [Scene("MocksAutoCreationTestScene")]
    public static void MadeSubstitutes(SceneBuilder s) => s
        .Object("Beans", o => o.With<MocksAutoCreationInitiator>())
        .TestContext(s.Scene.Find("Beans")!);

    [Scene("GlobalContextTestScene")]
    public static void Global(SceneBuilder s) => s
        .Object("GlobalBeans", o => o.With<GlobalBean>().With<GlobalBean2>())
        .Object("GlobalContext", o => o.With<GlobalContext>(context => context.PrototypeBeanTemplates = [Template("ProtoGlobal")]));

    [Scene("GlobalContextTestScene2")]
    public static void AfterGlobal(SceneBuilder s) => s
        .Object("SceneBeans", o => o.With<SingletonBean>())
        .Object("Marked", Marked)
        .Object("Context", o => o.With<SceneContext>(context =>
        {
            context.GlobalContextSceneName = "GlobalContextTestScene";
            context.PrototypeBeanTemplates = [Template("ProtoBean3")];
        }));

    [Scene("ExampleTestScene")]
    public static void Example(SceneBuilder s) => s
        .Object("Beans", o => o.With<SectorManager>())
        .TestContext(s.Scene.Find("Beans")!);

    [Template("BindwellTest/ProtoMaster")]
    public static SceneObject ProtoMaster(TemplateBuilder t) => t
        .With<PrototypeBean>()
        .Child("Hierarchy", child => child.With<HierarchyBean>())
        .Child("Inactive", child => child.Inactive().With<PrototypeBean2>());

    [Template("BindwellTest/ProtoSlave")]
    public static SceneObject ProtoSlave(TemplateBuilder t) => t.With<SlaveBean>();

    [Template("BindwellTest/ProtoSlave2")]
    public static SceneObject ProtoSlave2(TemplateBuilder t) => t.With<SlaveBean2>();

    [Template("BindwellTest/ProtoSlave3")]
    [Template("BindwellTest/OtherProtoSlave3")]
    public static SceneObject ProtoSlave3(TemplateBuilder t) => t.With<SlaveBean3>();

    [Template("BindwellTest/ProtoCollection")]
    public static SceneObject ProtoCollection(TemplateBuilder t) => t.With<CollectionInjectProto>();

    [Template("BindwellTest/ProtoCollectionSlave")]
    public static SceneObject ProtoCollectionSlave(TemplateBuilder t) => t.With<CollectionInjectSlave>();

    [Template("BindwellTest/ProtoHooks")]
    public static SceneObject ProtoHooks(TemplateBuilder t) => t.With<HooksProto>();

    [Template("BindwellTest/ProtoKnowALoss")]
    public static SceneObject ProtoKnowALoss(TemplateBuilder t) => t.With<KnowALossProto>();

    [Template("BindwellTest/ProtoGlobal")]
    public static SceneObject ProtoGlobal(TemplateBuilder t) => t.With<GlobalPrototypeBean>();

    [Template("BindwellTest/ProtoBean3")]
    public static SceneObject ProtoBean3(TemplateBuilder t) => t.With<PrototypeBean3>();

    internal static SceneBuilder Context(this SceneBuilder s, SceneObject beans, params string[] prototypes) =>
        s.Object("Context", o => o.With<SceneContext>(context =>
        {
            context.SingletonBeanPresetObjects = [beans];
            context.PrototypeBeanTemplates = [.. prototypes.Select(Template)];
        }));

    private static void Marked(ObjectBuilder o) => o.With<OnSceneBean>().Child("Child", child => child.With<SaBean>().With<InsideBean>());

    private static SceneBuilder TestContext(this SceneBuilder s, SceneObject beans, params string[] prototypes)
    {
        s.Context(beans, prototypes).Scene.Find("Context")!.Get<SceneContext>()!.IsTestContext = true;
        return s;
    }

    private static Template Template(string name) => GameEngine.Current.Templates[name];
}

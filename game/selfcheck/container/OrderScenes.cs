using Drelan.Bindwell.Core;
using Drelan.Bindwell.Test.Dependency;
using Drelan.Bindwell.Test.Integration.InitGlobalContext;

namespace Drelan.Bindwell.Test;

/// <summary>The scenes that check which other beans a bean waits for before it starts. Only the tests load them.</summary>
public static class OrderScenes
{
    private const string InitableGlobalScene = "InitableGlobalScene";

    [Scene("DependencyTestScene")]
    public static void Order(SceneBuilder s) => s
        .Object("Beans", o => o
            .With<CallOrder>().With<BeanA>().With<BeanB>().With<BeanC>().With<BeanD>().With<BeanE>().With<BeanF>().With<BeanG>())
        .Context(s.Scene.Find("Beans")!);

    [Scene("DependencyInterfaceTestScene")]
    public static void Interfaces(SceneBuilder s) => s
        .Object("Beans", o => o
            .With<Dependency.DependencyInterface.BeanA>()
            .With<Dependency.DependencyInterface.BeanB>()
            .With<Dependency.DependencyInterface.BeanC>())
        .Context(s.Scene.Find("Beans")!);

    [Scene("Empty")]
    public static void Empty(SceneBuilder s) { }

    [Scene("LocalInitiatorTestScene")]
    public static void Initiator(SceneBuilder s) => s
        .Object("Beans", o => o.With<InitiatorBean>().With<InitiatorLocalBean>())
        .Object("Context", o => o.With<SceneContext>(context => context.GlobalContextSceneName = InitableGlobalScene));

    [Scene(InitableGlobalScene)]
    public static void Initable(SceneBuilder s) => s
        .Object("GlobalBeans", o => o.With<InitableGlobalBean>())
        .Object("GlobalContext", o => o.With<GlobalContext>());

    [Scene("GlobalBeanIgnoreTestScene1")]
    public static void IgnoredGlobal(SceneBuilder s) => s
        .Object("GlobalBeans", o => o.With<Dependency.GlobalBeanIgnore.GlobalBean>())
        .Object("GlobalContext", o => o.With<GlobalContext>(
            context => context.SingletonBeanPresetObjects = [s.Scene.Find("GlobalBeans")!]));

    [Scene("GlobalBeanIgnoreTestScene2")]
    public static void Ignoring(SceneBuilder s) => s
        .Object("Beans", o => o.With<Dependency.GlobalBeanIgnore.SceneBean>())
        .Context(s.Scene.Find("Beans")!);
}

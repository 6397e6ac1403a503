using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.SingletonAnnotation;

namespace Drelan.Bindwell.Test.Integration.GlobalContextTest;

public sealed class GlobalContextTest : BaseLoadSceneForTest
{
    private GlobalContext globalContext = null!;

    protected override string SceneName => "GlobalContextTestScene2";

    [SelfCheckScenario]
    public IEnumerator Resolve_global_beans_from_scene_context()
    {
        yield return LoadScenes();
        var global = (GlobalBean)context.GetBean<IGlobalBean>();
        Assert.Equal("GlobalBean.DoWork", global.DoWork());
        Assert.True(global.IsActive && global.GlobalBean2.IsAlive());

        var scene = (OnSceneBean)context.GetBean<IOnSceneBean>();
        Assert.NotNull(scene.InsideBean);
        Assert.NotNull(scene.SaBean);
        Assert.True(context.GetBean<SingletonBean>().IsStarted);

        var prototype = (PrototypeBean3)context.CreatePrototype<IPrototypeBean3>()!;
        Assert.Equal("PrototypeBean3.DoWork", prototype.DoWork());
        Assert.Same(global, prototype.GlobalBean);
        Assert.NotNull(prototype.SingletonBean);
    }

    [SelfCheckScenario]
    public IEnumerator Resolve_global_beans_from_global_context()
    {
        yield return LoadScenes();
        var prototype = (GlobalPrototypeBean)globalContext.CreatePrototype<IGlobalPrototypeBean>()!;
        Assert.Equal("GlobalPrototypeBean.DoWork", prototype.DoWork());
        Assert.Equal("GlobalBean2.DoWork", prototype.GlobalBean2.DoWork());
    }

    [SelfCheckScenario]
    public IEnumerator Global_proto_exist_after_scene_change()
    {
        yield return LoadScenes();
        globalContext.CreatePrototype<IGlobalPrototypeBean>();
        var prototype = (GlobalPrototypeBean)globalContext.CreatePrototype<IGlobalPrototypeBean>()!;
        yield return LoadOnly("Empty", LoadMode.Replace);
        Assert.True(prototype.IsAlive() && prototype.GlobalBean2.IsAlive());
    }

    [SelfCheckScenario]
    public IEnumerator Inejct_global_context_into_bean()
    {
        yield return LoadScenes();
        Assert.Same(globalContext, ((GlobalPrototypeBean)globalContext.CreatePrototype<IGlobalPrototypeBean>()!).Context);
    }

    [Fact]
    public void A_scene_opened_alone_loads_the_application_context_first()
    {
        game.Open(SceneName);
        Assert.False(game.In(() => SceneContext.Instance.SingletonContext.ContainsKey(typeof(SingletonBean))));
        game.Step();
        var bean = game.Bean<SingletonBean>();
        Assert.True(bean is { IsStarted: true, IsActive: true });
        Assert.NotNull(bean.GlobalBean2);

        // A second global context adds no objects, and starts no bean again.
        game.In(() => game.Engine.Scenes.Load("GlobalContextTestScene", LoadMode.Additive));
        game.Step(2);
        Assert.Empty(game.Engine.Scenes.Find("GlobalContextTestScene")!.Roots);
        Assert.Single(game.In(() => SceneContext.Instance.GetBeans<GlobalBean>()));
    }

    private IEnumerator LoadScenes()
    {
        yield return LoadOnly("GlobalContextTestScene", LoadMode.Replace);
        yield return LoadScene();
        globalContext = GlobalContext.Instance;
    }
}

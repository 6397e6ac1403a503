using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Bindwell.Test.Hack;

namespace Drelan.Bindwell.Test.Integration.InitGlobalContext;

public sealed class InitGlobalContextTest : BaseLoadSceneForTest
{
    protected override string SceneName => "LocalInitiatorTestScene";

    [SelfCheckScenario]
    public IEnumerator Scene_with_local_context_loaded_correctly()
    {
        yield return LoadScene();
        Assert.True(context.GetBean<IInitiatorBean>().ReadyToWork());
    }

    /// <summary>A global context that is loaded later changes nothing.</summary>
    [SelfCheckScenario]
    public IEnumerator SceneManager_sceneLoaded_event_is_clear()
    {
        yield return LoadScene();
        yield return LoadOnly(((SceneContext)context).GlobalContextSceneName, LoadMode.Additive);
        yield return null;
        Assert.Same(context.GetBean<InitiatorBean>().InitableGlobalBean, Assert.Single(context.GetBeans<IInitableGlobalBean>()));
    }
}

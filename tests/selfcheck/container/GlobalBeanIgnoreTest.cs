using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Bindwell.Test.Dependency.GlobalBeanIgnore;

public sealed class GlobalBeanIgnoreTest : BaseLoadSceneForTest
{
    protected override string SceneName => "GlobalBeanIgnoreTestScene2";

    [SelfCheckScenario]
    public IEnumerator Ignore_global_bean()
    {
        yield return LoadScenes();
        Assert.True(context.GetBean<SceneBean>().Postresolved);
    }

    private IEnumerator LoadScenes()
    {
        yield return LoadOnly("GlobalBeanIgnoreTestScene1", LoadMode.Replace);
        yield return LoadScene();
    }
}

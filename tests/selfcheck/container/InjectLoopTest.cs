using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Bindwell.Test.Dependency.InjectLoop;

public sealed class InjectLoopTest : BaseLoadSceneForTest
{
    protected override string SceneName => "InjectLoopTest";

    [SelfCheckScenario]
    public IEnumerator InjectLoopFail()
    {
        yield return LoadScene();
        Assert.Equal(
            "Can not post resolve beans: [InjectLoopBean1 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean1), "
            + "InjectLoopBean2 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean2), "
            + "InjectLoopBean3 (Drelan.Bindwell.Test.Dependency.InjectLoop.InjectLoopBean3), ].\nInjects loop found.",
            Assert.Single(game.Log, entry => entry.Level == LogLevel.Warning).Text);
    }
}

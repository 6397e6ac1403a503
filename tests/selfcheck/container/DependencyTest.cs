using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Bindwell.Test.Dependency;

public sealed class DependencyTest : BaseLoadSceneForTest
{
    protected override string SceneName => "DependencyTestScene";

    /// <summary>
    /// Beans start in waves. F depends on no bean that starts late, but still starts after all beans without dependencies.
    /// </summary>
    [SelfCheckScenario]
    public IEnumerator PostResolvedOrder()
    {
        yield return LoadScene();
        var calls = context.GetBean<CallOrder>().Calls;
        Assert.Equal("D E G B C F A", string.Join(' ', calls.Select(type => type.Name["Bean".Length..])));
    }
}

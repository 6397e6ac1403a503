using System.Collections;
using System.Diagnostics;
using Drelan.Bindwell.Test.Hack;

namespace Drelan.Bindwell.Test.Integration;

public sealed class PerformanceTest : BaseLoadSceneForTest
{
    protected override string SceneName => "BindwellTest";

    [SelfCheckScenario(Skip = "Performance should be increased")]
    public IEnumerator Compare_preformance_with_Instantiate()
    {
        yield return LoadScene();
        var master = context.GetBean<TestBean>();
        var first = context.CreatePrototype<IProtoOne>(master)!;
        var template = context.TemplateOf(context.GetOwnObject(first))!;
        context.ReturnBean(first);

        var pooled = Measure(() => context.ReturnBean(context.CreatePrototype<IProtoOne>(master)));
        var plain = Measure(() => template.Instantiate().DestroyNow());
        Assert.True(pooled < plain, $"An object took {pooled} from the pool, and {plain} without it.");
    }

    private static TimeSpan Measure(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < 1000; i++)
            action();
        return Stopwatch.GetElapsedTime(start);
    }
}

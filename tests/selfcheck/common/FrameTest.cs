using System.Collections;
using Drelan.Bindwell.Test;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Kesh.Common.TestHelpers;

/// <summary>Tests what the other self-checks rely on, in the default scene.</summary>
public sealed class FrameTest : BaseLoadSceneForTest
{
    [SelfCheckScenario]
    public IEnumerator A_trigger_remembers_who_fell_through_it()
    {
        yield return LoadScene();
        var scene = game.Engine.Scenes.Active;
        var (trigger, guest) = (scene.Find("Trigger")!.Get<TestTrigger>()!, scene.Find("Guest")!.Transform);
        Assert.False(trigger.TriggerChecked);
        yield return Wait.Until(() => guest.Position.Y < -3);
        Assert.True(trigger.TriggerChecked);
    }

    [SelfCheckScenario]
    public IEnumerator Nothing_is_left_to_the_next_scenario()
    {
        yield return LoadScene();
        game.Engine.Clock.Scale = 0;
        var substitute = TestUtils.Mock<ITestBean>();
        Assert.Same(substitute, context.GetBean<ITestBean>());
        ClearMocks();
        Assert.Equal(1, game.Engine.Clock.Scale);
        Assert.NotSame(substitute, context.GetBean<ITestBean>());

        DestroyEveryObject();
        Assert.Empty(game.Engine.Scenes.Active.Roots);
        Assert.Empty(game.Engine.Scenes.Persistent.Roots);
    }

    [Fact]
    public void A_fault_in_a_scenario_is_logged_as_an_error()
    {
        Run(((Func<IEnumerator>)Fail).Method);
        Assert.Equal(["late"], game.TakeErrors());
    }

    [Fact]
    public void Test_helpers_report_failures()
    {
        Assert.True(Utils.Test("throws", () => throw new Utils.BindwellTestException()));
        Assert.False(Utils.Test("returns", () => { }));
        Assert.Equal((false, true), (Utils.Assert(true, "holds"), Utils.Assert(false, "does not")));
    }

    private IEnumerator Fail()
    {
        yield return LoadScene();
        throw new Utils.BindwellTestException("late");
    }
}

using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Common.TestHelpers;
using NSubstitute;

namespace Drelan.Bindwell.Example.ExampleTest;

public sealed class ExampleSectorManagerTest : BaseLoadSceneForTest
{
    protected override string SceneName => "ExampleTestScene";

    [SelfCheckScenario]
    public IEnumerator Invoke_PoolManager_GetFromPool()
    {
        var pool = TestUtils.Mock<IPoolManager>();
        yield return LoadScene();
        pool.ReceivedWithAnyArgs(10).GetFromPool("");
    }

    [Fact]
    public void Spawned_copies_live_for_five_seconds()
    {
        game.Open(scene => scene.Object("spawner", o => o.With<global::Test>(spawner => spawner.TestObject = new("Copy", t => t))));
        var keys = game.Engine.Module<InputDevices>().Script;
        keys.Tap(Key.Space);
        game.Step(50);
        keys.Tap(Key.Space);
        game.Step();
        Assert.Equal(2, Copies());
        game.Step(220);
        Assert.Equal(1, Copies());

        int Copies() => game.Engine.Scenes.Active.Roots.Count(root => root.Name == "Copy(Clone)");
    }
}

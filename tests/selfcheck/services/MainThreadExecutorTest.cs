using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using NSubstitute;

namespace Drelan.Kesh.Global.MainThread.Test;

public sealed class MainThreadExecutorTest : BaseLoadSceneForTest
{
    protected override string SceneName => "MainThreadExecutorTestScene";

    [SelfCheckScenario]
    public IEnumerator Call_from_parallel_thread_recieved()
    {
        yield return LoadScene();
        var store = TestUtils.Mock<IPreferenceManager>();
        var savedOn = 0;
        store.When(manager => manager.SaveValue("stringValue2", "test2")).Do(_ => savedOn = Environment.CurrentManagedThreadId);
        store.SaveValue("intValue", 10);
        var worker = new Thread(MainThreadSaveCall);
        worker.Start(store);
        worker.Join();
        Assert.Single(store.ReceivedCalls());
        yield return null;
        yield return null;
        Assert.Equal(Environment.CurrentManagedThreadId, savedOn);
        Assert.Equal(2, store.ReceivedCalls().Count());
    }

    [SelfCheckScenario]
    public IEnumerator Not_Run_Scene_Actions()
    {
        Action<SceneEventParametrs> unload = null!;
        TestUtils.Mock<ILoadSceneManager>().AddListener<UnloadSceneEvent>(
            Arg.Do<Action<SceneEventParametrs>>(action => unload = action), Arg.Any<EventContextType>());
        yield return LoadScene();
        var executor = context.GetBean<IMainThreadExecutor>();
        var (forScene, forAll) = (0, 0);
        executor.Run(() => forScene = 1);
        executor.RunGlobal(() => forAll = 1);
        yield return Wait.Seconds(0.2f);
        Assert.Equal((1, 1), (forScene, forAll));
        executor.Run(() => forScene = 2);
        executor.RunGlobal(() => forAll = 2);
        unload(default);
        yield return Wait.Seconds(0.2f);
        Assert.Equal((1, 2), (forScene, forAll));
    }

    private void MainThreadSaveCall(object? manager) =>
        context.GetBean<IMainThreadExecutor>().Run(() => ((IPreferenceManager)manager!).SaveValue("stringValue2", "test2"));
}

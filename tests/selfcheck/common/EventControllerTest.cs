using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Global.LoadScene;
using NSubstitute;

namespace Drelan.Kesh.Common.EventController.Test;

public sealed class EventControllerTest : BaseLoadSceneForTest
{
    private readonly List<string> heard = [];

    protected override string SceneName => "EventControllerTestScene";

    private IEventControllerTestManager Manager => context.GetBean<IEventControllerTestManager>();

    [SelfCheckScenario]
    public IEnumerator Invoke_EventController_EventCalled()
    {
        yield return LoadScene();
        Manager.AddListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.RaiseEvents(1);
        Manager.RaiseEvents(5);
        Assert.Equal(["1 0", "5 0"], heard);
    }

    [SelfCheckScenario]
    public IEnumerator Invoke_EventController_NotMultipliedEvents()
    {
        yield return LoadScene();
        Manager.AddListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.AddListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.RaiseEvents(0);
        Assert.Single(heard);
    }

    [SelfCheckScenario]
    public IEnumerator Invoke_EventController_ClearSceneEvents()
    {
        Action<SceneEventParametrs> unload = null!;
        TestUtils.Mock<ILoadSceneManager>().AddListener<UnloadSceneEvent>(
            Arg.Do<Action<SceneEventParametrs>>(action => unload = action), Arg.Any<EventContextType>());
        yield return LoadScene();
        Manager.AddListener<TestEvent>(_ => heard.Add("scene"), EventContextType.Scene);
        Manager.AddListener<TestEvent>(Hear, EventContextType.Global);
        unload(default);
        Manager.RaiseEvents(5);
        Assert.Equal(["5 0"], heard);
    }

    [SelfCheckScenario]
    public IEnumerator Remove_Listener()
    {
        yield return LoadScene();
        Manager.AddListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.RemoveListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.RaiseEvents(0);
        Assert.Empty(heard);
    }

    [SelfCheckScenario]
    public IEnumerator Raise_Test()
    {
        yield return LoadScene();
        Manager.AddListener<TestEvent>(Hear, EventContextType.Scene);
        Manager.AddListener<ChildTestEvent>(told => heard.Add($"child {told.TestFloat}"), EventContextType.Scene);
        Manager.GetEventController().RaiseEvent<TestEvent>(new(5, 0));
        Manager.GetEventController().RaiseEvent<ChildTestEvent>(new(0, 10));
        Assert.Equal(["5 0", "child 10"], heard);
    }

    private void Hear(TestEventParametrs told) => heard.Add($"{told.TestInt} {told.TestFloat}");
}

using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.EventController.Test;

public interface IEventControllerTestManager : IBean, IEventController<TestEvent, TestEventParametrs>
{
    void RaiseEvents(int testValue);

    EventController<TestEvent, TestEventParametrs> GetEventController();
}

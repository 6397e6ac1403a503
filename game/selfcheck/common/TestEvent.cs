namespace Drelan.Kesh.Common.EventController.Test;

public abstract class TestEvent : BaseEvent;

public abstract class ChildTestEvent : TestEvent;

public readonly record struct TestEventParametrs(int TestInt, float TestFloat);

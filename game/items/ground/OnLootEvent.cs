using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Inventory;

public enum EventType
{
    Add = 0,
    Update = 1,
    Remove = 2,
}

/// <summary>Raised on every client when a stack on the ground is added, changed or removed.</summary>
public abstract class OnLootEvent : BaseEvent;

public readonly record struct OnLootEventParameters(string Id, LootItem Item, EventType EventType);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Inventory;

public enum EventType
{
    Add = 0,
    Update = 1,
    Remove = 2,
}

/// <summary>Told on every client of each stack on the ground that comes, changes or goes.</summary>
public abstract class OnLootEvent : BaseEvent;

public readonly record struct OnLootEventParameters(string Id, LootItem Item, EventType EventType);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Raised when the records of the characters have been saved or received: one has appeared, gone or changed his state.</summary>
public abstract class NPCEvent : BaseEvent;

public readonly record struct NPCEventData;

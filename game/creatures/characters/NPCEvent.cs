using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Told when the records of the characters have been saved: somebody has come, gone, or changed what he does.</summary>
public abstract class NPCEvent : BaseEvent;

public readonly record struct NPCEventData;

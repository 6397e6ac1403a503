using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Raised when the story has gone on.</summary>
public abstract class MainQuestEvent : BaseEvent;

public readonly record struct MainQuestEventParameters;

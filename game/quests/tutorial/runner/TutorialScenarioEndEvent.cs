using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Raised when a scenario of the tutorial has ended.</summary>
public abstract class TutorialScenarioEndEvent : BaseEvent;

public readonly record struct TutorialEventParametrs;

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Told whenever a scenario of the tutorial has come to its end.</summary>
public abstract class TutorialScenarioEndEvent : BaseEvent;

public readonly record struct TutorialEventParametrs;

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Told when something was crafted.</summary>
public abstract class OnCraftEvent : BaseEvent;

/// <param name="Result">That of one craft, however many were made.</param>
public readonly record struct OnCraftEventParameters(CraftResultInfo Result);

/// <summary>Told when a recipe is learned.</summary>
public abstract class OnCraftSchemeLearnEvent : BaseEvent;

public readonly record struct OnCraftSchemeLearnEventParameters(string SchemeName);

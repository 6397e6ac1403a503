using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Raised when something was crafted.</summary>
public abstract class OnCraftEvent : BaseEvent;

/// <param name="Result">The result of a single craft, however many were made.</param>
public readonly record struct OnCraftEventParameters(CraftResultInfo Result);

/// <summary>Raised when the player has learned a recipe.</summary>
public abstract class OnCraftSchemeLearnEvent : BaseEvent;

public readonly record struct OnCraftSchemeLearnEventParameters(string SchemeName);

using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>Raised when the texts of another language have been loaded.</summary>
public abstract class LanguageChangedEvent : BaseEvent;

public readonly record struct LanguageChangedEventParametrs;

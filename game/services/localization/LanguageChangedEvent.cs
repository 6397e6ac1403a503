using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>Told when the texts of another language are in place.</summary>
public abstract class LanguageChangedEvent : BaseEvent;

public readonly record struct LanguageChangedEventParametrs;

namespace Drelan.Kesh.Global.Localization;

/// <summary>The font of a language for one purpose.</summary>
public sealed record FontAffiliation(FontType FontType, Font LanguageFont);

/// <summary>The fonts of a language, where they differ from the standard font.</summary>
public sealed record LanguageParameters(LanguageType LanguageType, params FontAffiliation[] FontAffiliation);

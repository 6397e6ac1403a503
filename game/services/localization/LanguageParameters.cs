namespace Drelan.Kesh.Global.Localization;

/// <summary>The font that a language has for one use.</summary>
public sealed record FontAffiliation(FontType FontType, Font LanguageFont);

/// <summary>The fonts of one language, where they differ from the standard one.</summary>
public sealed record LanguageParameters(LanguageType LanguageType, params FontAffiliation[] FontAffiliation);

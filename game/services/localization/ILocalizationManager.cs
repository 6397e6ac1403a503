using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>Translates texts into the current language.</summary>
public interface ILocalizationManager : IBean, IEventController<LanguageChangedEvent, LanguageChangedEventParametrs>
{
    LanguageType GetCurrentLanguageType();

    /// <summary>Throws if the language has no texts or if they are malformed. The current language stays then.</summary>
    void ChangeLanguage(LanguageType newLanguage);

    /// <summary>Returns the translation of the key, or the default text if there is none.</summary>
    string TryTranslate(string text, string defaultText);

    /// <summary>
    /// Returns the translation of a key, or of several keys between tildes ("~YES~ ~NO~"). A key without a translation is returned
    /// as it is.
    /// </summary>
    string Translate(string text, TextRegister register = TextRegister.NoChange);

    /// <summary>Returns the translation of a text with arguments. The arguments can be such texts, too.</summary>
    /// <param name="args">Replace the arguments of the text. Null keeps those.</param>
    string Translate(LocalizationManager.String localString, object?[]? args = null, TextRegister register = TextRegister.NoChange);

    /// <summary>Returns the font of the current language for a purpose.</summary>
    Font GetFontByType(FontType fontType);

    /// <summary>Returns all languages that have texts, in ascending order of their values.</summary>
    LanguageType[] GetAvailableLanguages();

    /// <summary>Returns the name of the language in the language itself.</summary>
    string GetLanguageName(LanguageType languageType);

    /// <summary>
    /// How the current language writes numbers and dates. Only for texts that players read: saves, messages and ids stay the same in all
    /// languages.
    /// </summary>
    CultureInfo Culture { get; }
}

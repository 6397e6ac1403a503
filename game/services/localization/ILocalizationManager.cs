using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Localization;

/// <summary>The texts of the current language.</summary>
public interface ILocalizationManager : IBean, IEventController<LanguageChangedEvent, LanguageChangedEventParametrs>
{
    LanguageType GetCurrentLanguageType();

    /// <summary>Throws, and keeps the texts it has, when the language has none or they are faulty.</summary>
    void ChangeLanguage(LanguageType newLanguage);

    /// <summary>The translation of the key, or the default when there is none.</summary>
    string TryTranslate(string text, string defaultText);

    /// <summary>
    /// The translation of a key, or of several between tildes ("~YES~ ~NO~"). A key without one comes back as it is.
    /// </summary>
    string Translate(string text, TextRegister register = TextRegister.NoChange);

    /// <summary>The translation of a text with arguments, which may be such texts themselves.</summary>
    /// <param name="args">Take the place of the text's own arguments, when given.</param>
    string Translate(LocalizationManager.String localString, object?[]? args = null, TextRegister register = TextRegister.NoChange);

    /// <summary>The font that the current language has for this use.</summary>
    Font GetFontByType(FontType fontType);

    /// <summary>Those whose texts are complete enough to play in, by ascending value.</summary>
    LanguageType[] GetAvailableLanguages();

    /// <summary>The language's name in that language.</summary>
    string GetLanguageName(LanguageType languageType);
}

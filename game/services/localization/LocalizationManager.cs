using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.Localization;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(ILoadSceneManager))]
public sealed class LocalizationManager : Component, ILocalizationManager, IPostResolved
{
    public const string LanguageKey = "LocalizationCurrentLanguage";

    private static readonly Dictionary<LanguageType, string> languageNames = new()
    {
        [LanguageType.En] = "English",
        [LanguageType.Ru] = "Русский",
        [LanguageType.Bn] = "বাংলা",
        [LanguageType.De] = "Deutsch",
        [LanguageType.Fr] = "Français",
        [LanguageType.Es] = "Español",
        [LanguageType.It] = "Italiano",
        [LanguageType.Ja] = "日本語",
        [LanguageType.Ko] = "우리말",
        [LanguageType.Ms] = "Bahasa Melayu",
        [LanguageType.Nl] = "Nederlands",
        [LanguageType.Pt] = "Português",
        [LanguageType.Tr] = "Türkçe",
        [LanguageType.Ur] = "اردو\u200E",
        [LanguageType.Zh] = "中文",
    };

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private EventController<LanguageChangedEvent, LanguageChangedEventParametrs> eventController = null!;
    private LocalizationFileManager fileManager = new(new Dictionary<LanguageType, string>());
    private Translations translations = new(new Dictionary<string, string>());
    private LanguageType currentLanguage = LanguageType.None;

    /// <summary>A text key with arguments. The arguments can be of this type, too.</summary>
    public readonly record struct String(object? Key, params object?[]? Args);

    /// <summary>The texts of each language, in the format of <see cref="LocalizationFileManager"/>.</summary>
    public IReadOnlyDictionary<LanguageType, string> Files
    {
        get => fileManager.Files;
        set => fileManager = new(value);
    }

    /// <summary>The languages that need other fonts than the standard one.</summary>
    public IReadOnlyList<LanguageParameters> SpecificParametrs { get; set; } = [];

    public Font StandardFont { get; set; } = new("AlegreyaSans_500Medium");

    public CultureInfo Culture => LanguageCultures.Of(currentLanguage);

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        var language = preferenceManager.LoadValue(LanguageKey, LanguageType.En);
        // The chosen language may have been removed from the game.
        ChangeLanguage(Files.ContainsKey(language) ? language : LanguageType.En);
    }

    public LanguageType GetCurrentLanguageType() => currentLanguage;

    public void ChangeLanguage(LanguageType newLanguage)
    {
        if (newLanguage == currentLanguage)
            return;
        translations = new(fileManager.Read(newLanguage));
        currentLanguage = newLanguage;
        var fonts = Engine.Module<UserInterface>().Fonts;
        (fonts.Language, fonts.Fallbacks) = ($"{newLanguage}".ToLowerInvariant(), Fonts.FallbacksOf(newLanguage));
        eventController.RaiseEvent<LanguageChangedEvent>(default);
        preferenceManager.SaveValue(LanguageKey, newLanguage);
    }

    public string TryTranslate(string text, string defaultText) => Translate(text) is var found && found == text ? defaultText : found;

    public string Translate(string text, TextRegister register = TextRegister.NoChange) =>
        translations.Find(text) is { } found ? Cased(found, register) : text;

    public string Translate(String localString, object?[]? args = null, TextRegister register = TextRegister.NoChange) =>
        Cased(Fill(localString, args), register);

    public LanguageType[] GetAvailableLanguages() => [.. Files.Keys.Order()];

    public string GetLanguageName(LanguageType languageType) => languageNames.TryGetValue(languageType, out var name)
        ? name
        : throw new KeyNotFoundException($"Not found language name for type: '{languageType}'.");

    public Font GetFontByType(FontType fontType)
    {
        if (fontType != FontType.Default)
            foreach (var parameters in SpecificParametrs)
                if (parameters.LanguageType == currentLanguage)
                    foreach (var affiliation in parameters.FontAffiliation)
                        if (affiliation.FontType == fontType)
                            return affiliation.LanguageFont;
        return StandardFont;
    }

    public void AddListener<TA>(Action<LanguageChangedEventParametrs> action, EventContextType eventContextType)
        where TA : LanguageChangedEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<LanguageChangedEventParametrs> action, EventContextType eventContextType)
        where TR : LanguageChangedEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    private string Fill(String localString, object?[]? args)
    {
        if (localString.Key is not string key)
            return localString.Key?.ToString() ?? "";
        if (key.Length == 0)
            return "";
        args ??= localString.Args ?? [];
        for (var i = 0; i < args.Length; i++)
            if (args[i] is String inner)
                args[i] = Fill(inner, null);
        var text = translations.Expand(key);
        return args.Length > 0 ? Translations.Fill(text, args, Culture) : text;
    }

    private static string Cased(string text, TextRegister register) => register switch
    {
        TextRegister.BigRegister => text.ToUpper(CultureInfo.CurrentCulture),
        TextRegister.SmallRegister => text.ToLower(CultureInfo.CurrentCulture),
        TextRegister.ToTitleCase => CultureInfo.CurrentCulture.TextInfo.ToTitleCase(text),
        _ => text,
    };
}

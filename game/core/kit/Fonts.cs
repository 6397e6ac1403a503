using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Common.Kit;

/// <summary>The typefaces, each for its use.</summary>
public static class Fonts
{
    /// <summary>Names of things and people, 26 to 34.</summary>
    public static readonly Font Name = new("Alegreya_700Bold");

    /// <summary>Titles, 36 and up.</summary>
    public static readonly Font Title = new("RuslanDisplay_400Regular", Name);

    /// <summary>All other text, 20 and up.</summary>
    public static readonly Font Text = new("AlegreyaSans_500Medium");

    public static readonly Font Italic = new("AlegreyaSans_500Medium_Italic", Text);

    /// <summary>Buttons and numbers.</summary>
    public static readonly Font Bold = new("AlegreyaSans_800ExtraBold", Text);

    private const string Chinese = "NotoSansSC_500Medium";
    private const string Japanese = "NotoSansJP_500Medium";
    private const string Korean = "NotoSansKR_500Medium";

    /// <summary>Holds the host's crown and nothing else, so it may come before the large ones.</summary>
    private const string Signs = "NotoSansSymbols2_400Regular";

    /// <summary>For scripts that the others lack.</summary>
    public static readonly IReadOnlyList<string> Fallbacks =
        [Signs, "NotoSansBengali_500Medium", "NotoNaskhArabic_500Medium", Chinese, Japanese, Korean];

    /// <summary>Chinese, Japanese and Korean share many signs, but each writes them in its own way.</summary>
    public static IReadOnlyList<string> FallbacksOf(LanguageType language) => language switch
    {
        LanguageType.Ja => [Japanese, .. Fallbacks],
        LanguageType.Ko => [Korean, .. Fallbacks],
        _ => Fallbacks,
    };

    public static void Install(GameEngine engine)
    {
        var ui = engine.Module<UserInterface>();
        ui.DefaultFont = Text;
        ui.Fonts.Fallbacks = Fallbacks;
    }
}

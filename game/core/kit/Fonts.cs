using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Common.Kit;

/// <summary>The fonts of the user interface, by their use.</summary>
public static class Fonts
{
    /// <summary>For names of things and people, in sizes from 26 to 34.</summary>
    public static readonly Font Name = new("Alegreya_700Bold");

    /// <summary>For titles, in sizes from 36.</summary>
    public static readonly Font Title = new("RuslanDisplay_400Regular", Name) { HasOnlyCapitals = true };

    /// <summary>For all other texts, in sizes from 20.</summary>
    public static readonly Font Text = new("AlegreyaSans_500Medium");

    public static readonly Font Italic = new("AlegreyaSans_500Medium_Italic", Text);

    /// <summary>For buttons and numbers.</summary>
    public static readonly Font Bold = new("AlegreyaSans_800ExtraBold", Text);

    private const string Chinese = "NotoSansSC_500Medium";
    private const string Japanese = "NotoSansJP_500Medium";
    private const string Korean = "NotoSansKR_500Medium";

    /// <summary>Contains only the crown that marks the host, so it is searched before the large fonts.</summary>
    private const string Signs = "NotoSansSymbols2_400Regular";

    /// <summary>The fonts that are searched for letters which the other fonts lack.</summary>
    public static readonly IReadOnlyList<string> Fallbacks =
        [Signs, "NotoSansBengali_500Medium", "NotoNaskhArabic_500Medium", Chinese, Japanese, Korean];

    /// <summary>
    /// Returns the fallback fonts in the order for a language. Chinese, Japanese and Korean share many characters, but draw them
    /// differently.
    /// </summary>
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

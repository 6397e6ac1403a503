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

    /// <summary>For scripts that the others lack.</summary>
    public static readonly IReadOnlyList<string> Fallbacks =
        ["NotoSansBengali_500Medium", "NotoNaskhArabic_500Medium", "NotoSansSC_500Medium", "NotoSansKR_500Medium"];

    public static void Install(GameEngine engine)
    {
        var ui = engine.Module<UserInterface>();
        ui.DefaultFont = Text;
        ui.Fonts.Fallbacks = Fallbacks;
    }
}

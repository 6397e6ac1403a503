using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Shows the scale of the map: a bar that is as long as a round number of metres.</summary>
public sealed class ScaleBar : Component, IBean
{
    /// <summary>The greatest length of the bar, in canvas units.</summary>
    private const float Longest = 280;

    private static readonly int[] lengths = [200, 100, 50, 20, 10];

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private (float Unit, LanguageType Language) shown;

    public Label Length { get; set; } = null!;

    /// <param name="pixel">How many metres a pixel stands for.</param>
    /// <param name="scale">How many pixels a canvas unit has.</param>
    public void Show(float pixel, float scale)
    {
        var (unit, language) = (pixel * scale, localizationManager.GetCurrentLanguageType());
        if (unit <= 0 || (unit, language) == shown)
            return;
        shown = (unit, language);
        var length = Array.Find(lengths, length => length / unit <= Longest);
        length = length == 0 ? lengths[^1] : length;
        var rect = this.Rect();
        rect.SizeDelta = rect.SizeDelta with { X = length / unit };
        Length.Text = localizationManager.Number(length, " m");
    }
}

using System.Globalization;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Shows the scale of the map: a bar that is as long as a round number of metres.</summary>
public sealed class ScaleBar : Component
{
    /// <summary>The greatest length of the bar, in canvas units.</summary>
    private const float Longest = 280;

    private static readonly int[] lengths = [200, 100, 50, 20, 10];

    private float shown;

    public Label Length { get; set; } = null!;

    /// <param name="pixel">How many metres a pixel stands for.</param>
    /// <param name="scale">How many pixels a canvas unit has.</param>
    public void Show(float pixel, float scale)
    {
        if (pixel <= 0 || pixel * scale == shown)
            return;
        shown = pixel * scale;
        var length = Array.Find(lengths, length => length / shown <= Longest);
        length = length == 0 ? lengths[^1] : length;
        var rect = this.Rect();
        rect.SizeDelta = rect.SizeDelta with { X = length / shown };
        Length.Text = string.Create(CultureInfo.InvariantCulture, $"{length} m");
    }
}

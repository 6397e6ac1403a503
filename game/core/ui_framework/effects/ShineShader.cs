namespace Drelan.Kesh.Global.UIBehaviors;

/// <summary>Paints a slanted band of light, brightest in its middle.</summary>
public sealed class ShineShader() : ImageShader("Shine")
{
    private const int Steps = 6;

    protected override void Paint(Painter painter, Rect area, ImageMaterial material)
    {
        var middle = area.Left + material.Get("_ShineLocation") * area.Width;
        var half = Math.Max(1, material.Get("_ShineWidth") * area.Width);
        var light = Color.White.WithAlpha(material.Get("_EmissionGain"));
        using var clip = painter.Clip(area);
        // Builds the slanted band from horizontal strips that are shifted a little.
        for (var step = 0; step < Steps; step++)
        {
            var x = middle + (step - Steps / 2f) * half * 0.3f;
            var strip = new Rect(x - half, area.Bottom + area.Height * step / Steps, half, area.Height / Steps);
            painter.FillAcross(strip, light.WithAlpha(0), light);
            painter.FillAcross(strip.Move(half, 0), light, light.WithAlpha(0));
        }
    }
}

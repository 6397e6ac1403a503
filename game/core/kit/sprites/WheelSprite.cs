namespace Drelan.Kesh.Common.Kit;

/// <summary>One picture of a wheel of sparks, of which the foremost is the brightest.</summary>
public sealed class WheelSprite(int foremost, int sparks) : Sprite
{
    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var reach = MathF.Min(area.Width, area.Height) / 2;
        var size = MathF.Round(reach * 0.36f);
        for (var spark = 0; spark < sparks; spark++)
        {
            var (sine, cosine) = MathF.SinCos(spark * MathF.Tau / sparks);
            var behind = ((foremost - spark) % sparks + sparks) % sparks;
            var left = MathF.Round(area.Centre.X + sine * reach * 0.78f - size / 2);
            var bottom = MathF.Round(area.Centre.Y + cosine * reach * 0.78f - size / 2);
            painter.Box(new(left, bottom, size, size), 100, Dyes.Honey.WithAlpha(1 - behind / (float)sparks * 0.9f).Times(tint));
        }
    }
}

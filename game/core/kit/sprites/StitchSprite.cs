using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>A band of embroidery along the longer side of the element. It has as many whole repeats as fit, and is centred.</summary>
/// <param name="stitch">Width of a stitch, in canvas units.</param>
public sealed class StitchSprite(Embroidery pattern, Color color, float stitch) : Sprite
{
    public override Vector2 Size => new(pattern.Width * stitch, pattern.Height * stitch);

    protected override void Paint(Painter painter, Rect area, Color tint)
    {
        var cell = Math.Max(2, (int)MathF.Round(stitch * painter.Scale));
        var isUpright = area.Height > area.Width;
        var patch = painter.Find(pattern, cell, isUpright ? 1 : 0);
        // The patch is empty if the shared texture is full. Everything is then painted again. Countless empty patches would fit.
        if (patch.IsEmpty)
            return;
        var (step, room) = isUpright ? (patch.Height, area.Height) : (patch.Width, area.Width);
        var repeats = Math.Max(1, (int)(room / step));
        var start = MathF.Floor((room - repeats * step) / 2);
        for (var i = 0; i < repeats; i++)
            if (isUpright)
                painter.Draw(
                    patch, area.Left + MathF.Floor((area.Width - patch.Width) / 2), area.Top - start - (i + 1) * step, color.Times(tint));
            else
                painter.Draw(
                    patch, area.Left + start + i * step, area.Bottom + MathF.Floor((area.Height - patch.Height) / 2), color.Times(tint));
    }
}

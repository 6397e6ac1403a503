using System.Numerics;

namespace Drelan.Engine;

/// <summary>Shows a sprite or, without one, a plain area.</summary>
public sealed class Image : Graphic, IContent
{
    private Sprite? sprite;
    private Sprite? mirroredSprite;
    private float fillAmount = 1;
    private ImageMaterial? material;

    public Image() => IsHit = true;

    public Sprite? Sprite
    {
        get => sprite;
        set => Set(ref sprite, value);
    }

    /// <summary>
    /// Replaces <see cref="Sprite"/> where the element is mirrored, for pictures with a direction. Null keeps the sprite. See
    /// <see cref="RectTransform.Mirrors"/>.
    /// </summary>
    public Sprite? MirroredSprite
    {
        get => mirroredSprite;
        set => Set(ref mirroredSprite, value);
    }

    /// <summary>The visible share of the image, 0 to 1, from the edge at which texts begin.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set => Set(ref fillAmount, Math.Clamp(value, 0, 1));
    }

    /// <summary>Draws an effect over the image. Null draws none.</summary>
    public ImageMaterial? Material
    {
        get => material;
        set
        {
            if (!Set(ref material, value) || value is null)
                return;
            value.Image = this;
        }
    }

    public float WantedWidth => sprite?.Size.X ?? 0;

    public float WantedHeight(float width) => sprite?.Size.Y ?? 0;

    protected internal override void Paint(Painter painter)
    {
        if (fillAmount <= 0)
            return;
        var area = painter.Area;
        var filled = MathF.Round(area.Width * fillAmount);
        using var clip = painter.Clip(fillAmount == 1 ? area.Shrink(-64 * painter.Scale)
            : area with { X = RectTransform.IsMirrored ? area.Right - filled : area.X, Width = filled });
        if ((RectTransform.IsMirrored ? mirroredSprite ?? sprite : sprite) is { } shown)
            shown.Paint(painter, area, ColorFor(painter));
        else
            painter.Fill(area, ColorFor(painter));
        material?.Paint(painter, area);
    }

    internal void Repaint() => Redraw();
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>The direction in which a partly filled image fills.</summary>
public enum FillWay
{
    Right,
    Up,
    Left,
    Down,
}

/// <summary>Shows a sprite or, without one, a plain area.</summary>
public sealed class Image : Graphic, IContent
{
    private Sprite? sprite;
    private float fillAmount = 1;
    private FillWay fillWay;
    private ImageMaterial? material;

    public Image() => IsHit = true;

    public Sprite? Sprite
    {
        get => sprite;
        set => Set(ref sprite, value);
    }

    /// <summary>The visible share of the image, 0 to 1.</summary>
    public float FillAmount
    {
        get => fillAmount;
        set => Set(ref fillAmount, Math.Clamp(value, 0, 1));
    }

    public FillWay FillWay
    {
        get => fillWay;
        set => Set(ref fillWay, value);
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
        using var clip = painter.Clip(fillAmount < 1 ? Filled(area) : area.Shrink(-64 * painter.Scale));
        if (sprite is null)
            painter.Fill(area, ColorFor(painter));
        else
            sprite.Paint(painter, area, ColorFor(painter));
        material?.Paint(painter, area);
    }

    internal void Repaint() => Redraw();

    private Rect Filled(Rect area)
    {
        var (width, height) = (MathF.Round(area.Width * fillAmount), MathF.Round(area.Height * fillAmount));
        return fillWay switch
        {
            FillWay.Right => area with { Width = width },
            FillWay.Left => new(area.Right - width, area.Y, width, area.Height),
            FillWay.Up => area with { Height = height },
            _ => new(area.X, area.Top - height, area.Width, height),
        };
    }
}

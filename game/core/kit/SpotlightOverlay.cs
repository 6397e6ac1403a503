using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Darkens the whole screen except for a rounded hole over one element. Pointers pass through the hole only.</summary>
public sealed class SpotlightOverlay : Graphic, IPixmapMaker, IHitFilter
{
    private const float Radius = 14;

    public RectTransform? Target { get; set; }

    /// <summary>Free space around the target, in canvas units.</summary>
    public float Margin { get; set; } = 12;

    /// <summary>The hole in screen pixels. Empty without a target.</summary>
    public Rect Hole
    {
        get
        {
            if (Target is null)
                return default;
            var hole = Target.ScreenRect.Shrink(-Margin * Target.Scale.X);
            return Rect.Between(new(MathF.Round(hole.Left), MathF.Round(hole.Bottom)), new(MathF.Round(hole.Right), MathF.Round(hole.Top)));
        }
    }

    bool IHitFilter.IsHit(Vector2 point) => !Hole.Contains(point);

    /// <summary>
    /// Makes the part of a square that a rounded corner leaves uncovered. The key holds the radius in pixels and the corner: upper
    /// left, upper right, lower right, lower left.
    /// </summary>
    public Pixmap Make(PixmapKey key)
    {
        var r = key.A;
        return Shape.FromPath(key.B switch
        {
            0 => $"M0 0L{r} 0Q0 0 0 {r}Z",
            1 => $"M{r} 0L{r} {r}Q{r} 0 0 0Z",
            2 => $"M{r} {r}L0 {r}Q{r} {r} {r} 0Z",
            _ => $"M0 {r}L0 0Q0 {r} {r} {r}Z",
        }).Fill(r, r);
    }

    protected override void Paint(Painter painter)
    {
        var (all, hole, corner) = (painter.Area, Hole, painter.Pixels(Radius));
        if (hole.IsEmpty)
        {
            painter.Fill(all, Color);
            return;
        }
        painter.Fill(all with { Height = hole.Bottom - all.Bottom }, Color);
        painter.Fill(all with { Y = hole.Top, Height = all.Top - hole.Top }, Color);
        painter.Fill(hole with { X = all.Left, Width = hole.Left - all.Left }, Color);
        painter.Fill(hole with { X = hole.Right, Width = all.Right - hole.Right }, Color);
        painter.Draw(painter.Find(this, corner, 0), hole.Left, hole.Top - corner, Color);
        painter.Draw(painter.Find(this, corner, 1), hole.Right - corner, hole.Top - corner, Color);
        painter.Draw(painter.Find(this, corner, 2), hole.Right - corner, hole.Bottom, Color);
        painter.Draw(painter.Find(this, corner, 3), hole.Left, hole.Bottom, Color);
    }
}

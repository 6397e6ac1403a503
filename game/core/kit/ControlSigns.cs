using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Pictures of on-screen controls, for hints to players who use fingers.</summary>
public static class ControlSigns
{
    /// <summary>The stick for walking, which is a disc.</summary>
    public static readonly Sprite Stick = new BoxSprite(Color.White, 100);

    /// <summary>A finger that is dragged over the screen.</summary>
    public static readonly Sprite Drag = new DragSprite();

    /// <summary>A finger that taps the button or the row to which the hint belongs.</summary>
    public static readonly Sprite Tap = Icons.Get("pointing");

    /// <summary>Shows a control as it looks on the screen: in cream on a dark disc.</summary>
    public static ObjectBuilder Control(this ObjectBuilder part, Sprite sign, float size) => part
        .Size(size, size).Picture(Surfaces.RoundShade).Element("Icon", icon => icon.Stretch(size * 0.16f).Picture(sign, Theme.Cream));

    private sealed class DragSprite : Sprite
    {
        protected override void Paint(Painter painter, Rect area, Color tint)
        {
            var (middle, size) = (area.Centre, MathF.Min(area.Width, area.Height));
            PaintOther(Tap, painter, Square(new(middle.X, area.Bottom + size * 0.3f), size * 0.66f), tint);
            PaintOther(ArrowSprite.Left, painter, Square(new(middle.X - size * 0.3f, area.Top - size * 0.12f), size * 0.5f), tint);
            PaintOther(ArrowSprite.Right, painter, Square(new(middle.X + size * 0.3f, area.Top - size * 0.12f), size * 0.5f), tint);
        }

        private static Rect Square(Vector2 middle, float size) => new(middle.X - size / 2, middle.Y - size / 2, size, size);
    }
}

using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws interface elements one after the other. All lengths are in pixels, with the origin at the lower left. Edges lie on whole pixels.
/// Rotated or scaled elements are painted upright and then transformed as a whole.
/// </summary>
public sealed partial class Painter
{
    private readonly QuadBatch batch;
    private readonly SpritePage page;
    private Look look;
    private Matrix3x2 turn;
    private bool isTurned;
    private int screenHeight;

    internal Painter(QuadBatch batch, SpritePage page) => (this.batch, this.page) = (batch, page);

    /// <summary>The rectangle of the current element.</summary>
    public Rect Area { get; private set; }

    /// <summary>Pixels per canvas unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The state of the widget that the current element belongs to.</summary>
    public WidgetState State => look.State;

    /// <summary>Settings that apply to an element and everything below it.</summary>
    internal record struct Look(WidgetState State, float Alpha, float Sunk, Rect Clip);

    internal Look Current
    {
        get => look;
        set => look = value;
    }

    /// <summary>A length in canvas units as whole pixels, at least one.</summary>
    public int Pixels(float units) => Math.Max(1, (int)MathF.Round(units * Scale));

    /// <summary>Returns the place of a picture on the shared texture. Creates the picture when a size is first needed.</summary>
    public Patch Find(IPixmapMaker maker, int a = 0, int b = 0, int c = 0, int d = 0) => page.Find(new PixmapKey(maker, a, b, c, d));

    public void Fill(Rect area, Color color) => Fill(area, color, color);

    public void Fill(Rect area, Color top, Color bottom)
    {
        var (upper, lower) = (Pack(top), Pack(bottom));
        Add(area, White, upper, lower, lower, upper);
    }

    /// <summary>Fills the area with a gradient from left to right.</summary>
    public void FillAcross(Rect area, Color left, Color right)
    {
        var (from, to) = (Pack(left), Pack(right));
        Add(area, White, from, from, to, to);
    }

    /// <summary>Draws a picture at its own size, with its lower left corner at this place.</summary>
    public void Draw(Patch patch, float left, float bottom, Color color) => Draw(patch, left, bottom, color, color);

    public void Draw(Patch patch, float left, float bottom, Color top, Color low) =>
        Draw(patch, new Rect(left, bottom, patch.Width, patch.Height), top, low);

    /// <summary>Draws a picture that is stretched over the area.</summary>
    public void Draw(Patch patch, Rect area, Color top, Color bottom)
    {
        if (patch.IsEmpty)
            return;
        var (upper, lower) = (Pack(top), Pack(bottom));
        Add(area, new(patch.X, patch.Y, patch.Width, patch.Height), upper, lower, lower, upper);
    }

    /// <summary>
    /// Fills the area with a picture whose border keeps its width. The rest is stretched or, if <paramref name="tiles"/> is set, repeated.
    /// </summary>
    public void Slice(Patch patch, Rect area, int border, Color color, bool tiles = false)
    {
        if (patch.IsEmpty || area.IsEmpty)
            return;
        var packed = Pack(color);
        // In a small area, the borders share the space instead of overlapping.
        var (sideways, upDown) = (Math.Min(border, (int)area.Width / 2), Math.Min(border, (int)area.Height / 2));
        var inner = patch.Height - 2 * border;
        SliceRow(patch, area, area.Top - upDown, area.Top, patch.Y, upDown, border, sideways, packed, tiles);
        for (var top = area.Top - upDown; top > area.Bottom + upDown;)
        {
            var height = tiles ? MathF.Min(inner, top - area.Bottom - upDown) : top - area.Bottom - upDown;
            SliceRow(patch, area, top - height, top, patch.Y + border, tiles ? height : inner, border, sideways, packed, tiles);
            top -= height;
        }
        SliceRow(patch, area, area.Bottom, area.Bottom + upDown, patch.Y + patch.Height - upDown, upDown, border, sideways, packed, tiles);
    }

    /// <summary>Limits drawing to the area until the result is disposed.</summary>
    public ClipEnd Clip(Rect area)
    {
        var before = look.Clip;
        if (!isTurned)
            look.Clip = before.Cut(area);
        // An element that is scaled or upside down still has upright edges. Other rotated ones don't, so they can't limit drawing.
        else if (MathF.Abs(turn.M12) < 1e-4f)
        {
            var (one, other) = (Vector2.Transform(area.Min, turn), Vector2.Transform(area.Max, turn));
            look.Clip = before.Cut(Rect.Between(Vector2.Min(one, other), Vector2.Max(one, other)));
        }
        return new(this, before);
    }

    internal void BeginScreen(int width, int height, float scale)
    {
        (screenHeight, Scale) = (height, scale);
        look = new(WidgetState.Normal, 1, 0, new(0, 0, width, height));
    }

    /// <summary>Starts painting the next element.</summary>
    internal void Begin(RectTransform element)
    {
        var (rotation, scale, position) = (element.Rotation, element.Scale, element.Position);
        isTurned = MathF.Abs(rotation.Z) > 1e-4f
            || MathF.Abs(scale.X - Scale) > 1e-3f * Scale
            || MathF.Abs(scale.Y - Scale) > 1e-3f * Scale;
        var rect = element.Rect;
        var (x, y) = isTurned ? (0, 0) : (position.X, position.Y - look.Sunk);
        var min = new Vector2(MathF.Round(x + rect.Left * Scale), MathF.Round(y + rect.Bottom * Scale));
        Area = Rect.Between(min, new(MathF.Round(x + rect.Right * Scale), MathF.Round(y + rect.Top * Scale)));
        if (isTurned)
            turn = Matrix3x2.CreateScale(scale.X / Scale, scale.Y / Scale)
                * Matrix3x2.CreateRotation(2 * MathF.Atan2(rotation.Z, rotation.W))
                * Matrix3x2.CreateTranslation(position.X, position.Y - look.Sunk);
    }

    private static Rect White => new(1, 1, 1, 1);

    private void SliceRow(
        Patch patch, Rect area, float bottom, float top, float v, float height, int border, int ends, uint color, bool tiles)
    {
        void Piece(float left, float right, float u, float width) =>
            Add(Rect.Between(new(left, bottom), new(right, top)), new(u, v, width, height), color, color, color, color);

        Piece(area.Left, area.Left + ends, patch.X, ends);
        var inner = patch.Width - 2 * border;
        for (var left = area.Left + ends; left < area.Right - ends;)
        {
            var width = tiles ? MathF.Min(inner, area.Right - ends - left) : area.Right - ends - left;
            Piece(left, left + width, patch.X + border, tiles ? width : inner);
            left += width;
        }
        Piece(area.Right - ends, area.Right, patch.X + patch.Width - ends, ends);
    }

    private uint Pack(Color color)
    {
        static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
        return Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A * look.Alpha) << 24;
    }

    /// <summary>Restores the previous limits when it is disposed. Returned by <see cref="Clip"/>.</summary>
    public readonly struct ClipEnd(Painter painter, Rect before) : IDisposable
    {
        public void Dispose() => painter.look.Clip = before;
    }
}

using System.Numerics;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Shows small arrows that fly from where the player has tapped to where he should tap.</summary>
public sealed class HintArrows : Graphic, IPixmapMaker
{
    /// <summary>Speed of the arrows, in canvas units per second.</summary>
    private const float Speed = 900;

    /// <summary>Seconds between two arrows, and seconds for which new ones start.</summary>
    private const float Apart = 0.12f, Launching = 1;

    private const float Length = 34;

    /// <summary>Angle between two directions that arrows can have, in degrees.</summary>
    private const int TurnStep = 15;

    private static readonly Vector2[] outline = [new(44, 0), new(-24, 34), new(-10, 0), new(-24, -34)];

    private Vector2 start;
    private RectTransform? target;
    private double since;

    public void Fly(Vector2 from, RectTransform to)
    {
        (start, target, since) = (from, to, Engine.Clock.UnscaledTime);
        IsHit = false;
        Redraw();
    }

    public void Stop()
    {
        target = null;
        Redraw();
    }

    public Pixmap Make(PixmapKey key)
    {
        var (sin, cos) = MathF.SinCos(key.B * TurnStep * Maths.ToRadians);
        // The y axis of pictures points down.
        var points = outline.Select(point =>
            FormattableString.Invariant($"{50 + point.X * cos - point.Y * sin} {50 - point.X * sin - point.Y * cos}"));
        return Shape.FromPath($"M{string.Join('L', points)}Z").Fill(key.A, key.A, key.A / 100f);
    }

    protected override void OnUpdate()
    {
        if (target is null)
            return;
        if (!target.IsAlive() || Engine.Clock.UnscaledTime - since > Launching + Travel())
            target = null;
        Redraw();
    }

    protected override void Paint(Painter painter)
    {
        if (!target.IsAlive())
            return;
        var (end, travel, passed) = (target!.ScreenRect.Centre, Travel(), (float)(Engine.Clock.UnscaledTime - since));
        var direction = Vector2.Normalize(end - start + new Vector2(0.001f));
        for (var left = 0f; left < Math.Min(passed, Launching); left += Apart)
            if ((passed - left) / travel is >= 0 and < 1 and var way)
                Arrow(painter, Vector2.Lerp(start, end, way), direction, Theme.Honey.WithAlpha(MathF.Sin(way * MathF.PI)));
    }

    private float Travel() => Math.Max(0.05f, Vector2.Distance(start, target!.ScreenRect.Centre) / (Speed * RectTransform.Scale.X));

    private void Arrow(Painter painter, Vector2 middle, Vector2 direction, Color color)
    {
        var size = painter.Pixels(Length);
        var turn = (int)MathF.Round(MathF.Atan2(direction.Y, direction.X) * Maths.ToDegrees / TurnStep);
        painter.Draw(painter.Find(this, size, turn), MathF.Round(middle.X - size / 2f), MathF.Round(middle.Y - size / 2f), color);
    }
}

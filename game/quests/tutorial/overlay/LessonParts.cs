using System.Numerics;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>The pieces of a lesson on the screen, and where they stand.</summary>
public sealed class LessonParts
{
    /// <summary>Canvas units from the frame to the middle of the arrow, to the words, and from the words to the screen's edge.</summary>
    private const float ToArrow = 50, ToBubble = 92, Edge = 24;

    /// <summary>A share of the target that its frame is larger by.</summary>
    private const float Swell = 0.05f;

    /// <summary>Seconds in which it grows dark: the player still sees what he has just done.</summary>
    private const float Dusk = 0.8f;

    /// <summary>How little is seen through the cover, 0 to 1.</summary>
    private const float Darkness = 0.72f;

    /// <summary>Seconds for which the words stay where their target was: often it is gone because the player has done what they say.</summary>
    private const float Linger = 1.5f;

    private float coveredAt;
    private float framedAt = float.NegativeInfinity;

    /// <summary>All of it but the offer to skip.</summary>
    public SceneObject Lesson { get; set; } = null!;

    public Cover Cover { get; set; } = null!;

    public RectTransform Pulse { get; set; } = null!;

    public LessonBubble Bubble { get; set; } = null!;

    public Image Arrow { get; set; } = null!;

    public HintArrows Arrows { get; set; } = null!;

    public SceneObject SkipButton { get; set; } = null!;

    /// <summary>Follows the target, wherever that moves, and hides with it.</summary>
    /// <param name="pointer">None points at nothing.</param>
    public void Place(TutorialPointer? pointer, RectTransform? target)
    {
        var isFramed = pointer is { HasFrame: true } && target is { SceneObject.Active: true };
        Cover.Target = isFramed ? target : null;
        ShowCover(isFramed && pointer!.HasCover);
        Pulse.SceneObject.SetActive(isFramed);
        Arrow.SceneObject.SetActive(isFramed && !pointer!.IsAside);
        var screen = Lesson.Rect();
        var scale = screen.Scale.X;
        var bubble = Bubble.SceneObject.Rect();
        var now = Lesson.Engine.Clock.UnscaledTime;
        if (isFramed)
            framedAt = now;
        var hasJustGone = !isFramed && pointer is { HasFrame: true } && now - framedAt < Linger;
        if (!Arrow.SceneObject.ActiveSelf && !hasJustGone)
            bubble.Position = new(screen.ScreenRect.At(pointer?.Place ?? new(0.5f)), 0);
        if (!isFramed)
            return;
        var hole = Cover.Hole;
        var beat = 1 + Swell * MathF.Abs(MathF.Sin(Lesson.Engine.Clock.UnscaledTime * MathF.PI));
        Pulse.SizeDelta = hole.Size / scale * beat;
        Pulse.Position = new(hole.Centre, 0);
        if (pointer!.IsAside)
            return;
        var side = SideOf(hole, screen.ScreenRect);
        Arrow.Sprite = side switch
        {
            { Y: > 0 } => ArrowSprite.Down,
            { Y: < 0 } => ArrowSprite.Up,
            { X: > 0 } => ArrowSprite.Left,
            _ => ArrowSprite.Right,
        };
        Arrow.RectTransform.Position = new(hole.Centre + (hole.Size / 2 + new Vector2(ToArrow * scale)) * side, 0);
        if (!pointer.HasCover && side.X < 0)
        {
            // The player stands there, and wants to see himself.
            bubble.Position = new(screen.ScreenRect.At(pointer.Place), 0);
            return;
        }
        var size = bubble.Size * scale;
        var place = hole.Centre + ((hole.Size + size) / 2 + new Vector2(ToBubble * scale)) * side;
        var free = screen.ScreenRect.Shrink(Edge * scale);
        bubble.Position = new(Vector2.Clamp(place, free.Min + size / 2, Vector2.Max(free.Min + size / 2, free.Max - size / 2)), 0);
    }

    private void ShowCover(bool isShown)
    {
        var now = Lesson.Engine.Clock.UnscaledTime;
        if (!Cover.SceneObject.ActiveSelf)
            coveredAt = now;
        Cover.SceneObject.SetActive(isShown);
        Cover.Color = Cover.Color.WithAlpha(Darkness * Math.Clamp((now - coveredAt) / Dusk, 0, 1));
    }

    /// <summary>Above what stands low and below what stands high; else towards the screen's middle.</summary>
    private static Vector2 SideOf(Rect hole, Rect screen) => ((hole.Centre.Y - screen.Centre.Y) / screen.Height) switch
    {
        < -0.22f => Vector2.UnitY,
        > 0.3f => -Vector2.UnitY,
        _ => hole.Centre.X > screen.Centre.X ? -Vector2.UnitX : Vector2.UnitX,
    };
}

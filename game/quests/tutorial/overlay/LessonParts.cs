using System.Numerics;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>The elements of the tutorial overlay. Places them around the target.</summary>
public sealed class LessonParts
{
    /// <summary>
    /// Distances in canvas units: from the frame to the middle of the arrow, from the frame to the text, and from the text to the edge of
    /// the screen.
    /// </summary>
    private const float ToArrow = 50, ToBubble = 92, Edge = 24;

    /// <summary>How much the frame grows when it pulses, as a share of its size.</summary>
    private const float Swell = 0.05f;

    /// <summary>Seconds in which the cover darkens, so that the player still sees the result of his last action.</summary>
    private const float Dusk = 0.8f;

    /// <summary>Opacity of the cover, 0 to 1.</summary>
    private const float Darkness = 0.72f;

    /// <summary>
    /// Seconds for which the text stays in place after its target has gone, often because the player has done what the text says.
    /// </summary>
    private const float Linger = 1.5f;

    private double coveredAt;
    private double framedAt = float.NegativeInfinity;

    /// <summary>Parent of everything except the skip button.</summary>
    public SceneObject Lesson { get; set; } = null!;

    public SpotlightOverlay Spotlight { get; set; } = null!;

    public RectTransform Pulse { get; set; } = null!;

    public LessonBubble Bubble { get; set; } = null!;

    public Image Arrow { get; set; } = null!;

    public HintArrows Arrows { get; set; } = null!;

    public SceneObject SkipButton { get; set; } = null!;

    /// <summary>Moves the overlay to the target, and hides it while the target is hidden.</summary>
    /// <param name="pointer">Null points at nothing.</param>
    public void Place(TutorialPointer? pointer, RectTransform? target)
    {
        var isFramed = pointer is { HasFrame: true } && target is { SceneObject.Active: true };
        Spotlight.Target = isFramed ? target : null;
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
        var hole = Spotlight.Hole;
        var beat = 1 + Swell * MathF.Sin((float)(now % 1) * MathF.PI);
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
            // The player's figure is on that side, and should stay visible.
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
        if (!Spotlight.SceneObject.ActiveSelf)
            coveredAt = now;
        Spotlight.SceneObject.SetActive(isShown);
        Spotlight.Color = Spotlight.Color.WithAlpha(Darkness * Math.Clamp((float)(now - coveredAt) / Dusk, 0, 1));
    }

    /// <summary>
    /// The side of the target for arrow and text: above low targets, below high ones, otherwise towards the middle of the screen.
    /// </summary>
    private static Vector2 SideOf(Rect hole, Rect screen) => ((hole.Centre.Y - screen.Centre.Y) / screen.Height) switch
    {
        < -0.22f => Vector2.UnitY,
        > 0.3f => -Vector2.UnitY,
        _ => hole.Centre.X > screen.Centre.X ? -Vector2.UnitX : Vector2.UnitX,
    };
}

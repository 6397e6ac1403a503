using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Shows a part of higher content, which players scroll with the wheel or by dragging. <see cref="Content"/> has to be anchored at its
/// upper left corner. A <see cref="Mask"/> on the same object hides the rest.
/// </summary>
public sealed class ScrollView : Component, IWheel, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    private const float WheelStep = 90;
    private const float Friction = 6;

    /// <summary>
    /// Pixels by which the mouse has to move before it drags the content. Quick players click entries while the mouse still moves.
    /// </summary>
    private const float MouseThreshold = 24;

    /// <summary>Seconds without a movement after which a dragged list no longer slides on when it is let go.</summary>
    private const double Rest = 0.1;

    private Vector2 speed;
    private double lastMoved;
    private Vector2 goal;
    private bool isDragged;
    private bool isGliding;

    /// <summary>How far the content was scrolled when the player pressed the scroll bar. Null while he drags the content itself.</summary>
    private float? barFrom;

    public RectTransform? Content { get; set; }

    /// <summary>The handle of the scroll bar. Its anchors follow the visible part of the content.</summary>
    public RectTransform? Bar { get; set; }

    private RectTransform Window => (RectTransform)Transform;

    /// <summary>The largest possible <see cref="Offset"/>.</summary>
    public Vector2 MaxOffset => Content is null ? default : Vector2.Max(Vector2.Zero, Content.Size - Window.Size);

    /// <summary>How far the content is scrolled from its upper left corner, in canvas units. x is always 0.</summary>
    public Vector2 Offset
    {
        get => Content is null ? default : new(-Content.AnchoredPosition.X, Content.AnchoredPosition.Y);
        set
        {
            isGliding = false;
            Place(value);
        }
    }

    public void OnWheel(Pointer pointer, float notches)
    {
        goal = Vector2.Clamp((isGliding ? goal : Offset) - new Vector2(0, notches * WheelStep), Vector2.Zero, MaxOffset);
        (isGliding, speed) = (true, default);
    }

    /// <summary>Scrolls just far enough to show the element.</summary>
    public void Reveal(RectTransform element)
    {
        if (Content is null)
            return;
        var (window, shown) = (Window.ScreenRect, element.ScreenRect);
        var scale = Window.Scale.X;
        var down = Math.Max(0, window.Bottom - shown.Bottom) - Math.Max(0, shown.Top - window.Top);
        var right = Math.Max(0, shown.Right - window.Right) - Math.Max(0, window.Left - shown.Left);
        Offset += new Vector2(right, down) / scale;
    }

    public void OnPotentialDrag(Pointer pointer)
    {
        (isGliding, speed) = (false, default);
        if (pointer.DragTarget != SceneObject)
            return;
        // A finger is too wide for the bar: it means the content beside it.
        barFrom = pointer.Id == Touch.Mouse && Bar is { SceneObject: { Active: true, Parent: { } track } }
            && track.Rect().ScreenRect.Contains(pointer.Position) ? Offset.Y : null;
        if (pointer.Id == Touch.Mouse)
            pointer.DragThreshold = barFrom is null ? MouseThreshold : 0;
        // There is nothing to scroll: a click on an entry counts, however far the pointer moves on it.
        if (MaxOffset.Y <= 0)
            pointer.DragTarget = null;
    }

    public void OnBeginDrag(Pointer pointer) => isDragged = true;

    public void OnDrag(Pointer pointer)
    {
        if (barFrom is { } from)
        {
            // The handle stays under the pointer.
            var down = (pointer.PressPosition.Y - pointer.Position.Y) / Window.ScreenRect.Height;
            Offset = new(0, from + down * Content!.Height);
            return;
        }
        var moved = new Vector2(-pointer.Delta.X, pointer.Delta.Y) / Window.Scale.X;
        Offset += moved;
        var delta = Math.Max(Engine.Clock.UnscaledDelta, 1e-3f);
        (speed, lastMoved) = (Vector2.Lerp(speed, moved / delta, 0.5f), Engine.Clock.UnscaledTime);
    }

    public void OnEndDrag(Pointer pointer)
    {
        isDragged = false;
        if (Engine.Clock.UnscaledTime - lastMoved > Rest)
            speed = default;
    }

    protected override void OnDisabled() => (isDragged, isGliding, speed) = (false, false, default);

    protected override void OnLateUpdate()
    {
        var delta = Engine.Clock.UnscaledDelta;
        if (isGliding)
        {
            var next = Vector2.Lerp(Offset, goal, 1 - MathF.Exp(-18 * delta));
            isGliding = Vector2.Distance(next, goal) > 0.5f;
            Place(isGliding ? next : goal);
        }
        else if (!isDragged && speed.LengthSquared() > 1)
        {
            Place(Offset + speed * delta);
            speed *= MathF.Exp(-Friction * delta);
        }
        else
            Place(Offset);
    }

    private void Place(Vector2 offset)
    {
        if (Content is null)
            return;
        var room = MaxOffset;
        offset = Vector2.Clamp(offset with { X = 0 }, Vector2.Zero, room);
        Content.AnchoredPosition = new(-offset.X, offset.Y);
        if (Bar is null)
            return;
        var (shown, whole) = (Window.Height, Math.Max(1, Content.Height));
        Bar.SceneObject.SetActive(room.Y > 0.5f);
        Bar.SetAnchors(new(0, Math.Max(0, 1 - (offset.Y + shown) / whole)), new(1, Math.Min(1, 1 - offset.Y / whole)));
    }
}

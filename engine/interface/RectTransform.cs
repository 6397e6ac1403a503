using System.Numerics;

namespace Drelan.Engine;

/// <summary>Which sides of an element follow the size of its content, such as a text or the children in a layout.</summary>
[Flags]
public enum Fit
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = 3,
}

/// <summary>
/// Place and size of an interface element. Anchors attach its rectangle to that of its parent. Below a <see cref="Canvas"/>, the world
/// position is in screen pixels. All values are computed when they are read, so they are always up to date.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 anchorMin = Anchor.Centre;
    private Vector2 anchorMax = Anchor.Centre;
    private Vector2 pivot = Anchor.Centre;
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta = new(100);
    private float depth;
    private Fit fit;
    private float grow;
    private bool ignoresLayout;
    private bool? mirrors;

    private Vector2 size;
    private Vector2 place;
    private bool isMirrored;

    public RectTransform()
    {
        Interface = GameEngine.Current.Module<UserInterface>();
        Moved = static moved => ((RectTransform)moved).Interface.Redraw();
    }

    /// <summary>Where the element's lower left corner is attached, in shares of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    /// <summary>Where the element's upper right corner is attached, in shares of the parent's rectangle.</summary>
    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    /// <summary>The point of the element that is placed and that rotation and scale refer to, in shares of its own rectangle.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>Distance from the anchor to the pivot, in canvas units.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Set(ref anchoredPosition, value);
    }

    /// <summary>How much larger the element is than the area between its anchors. Its whole size if both anchors are equal.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value);
    }

    /// <summary>Distance from <see cref="AnchorMin"/> to the element's lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>Distance from <see cref="AnchorMax"/> to the element's upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The sides whose length follows the content, regardless of anchors and <see cref="SizeDelta"/>.</summary>
    public Fit Fit
    {
        get => fit;
        set => Set(ref fit, value);
    }

    /// <summary>The element's share of the space that is left over in a list. If 0, it keeps its own size.</summary>
    public float Grow
    {
        get => grow;
        set => Set(ref grow, value);
    }

    /// <summary>Whether the element keeps its own place if its parent has a layout.</summary>
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set => Set(ref ignoresLayout, value);
    }

    /// <summary>
    /// Whether everything below the element is mirrored in languages that are written from right to left, so that its rows begin at the
    /// right edge like their texts. Pictures stay as they are. If null, the element does as the one above it.
    /// </summary>
    public bool? Mirrors
    {
        get => mirrors;
        set => Set(ref mirrors, value);
    }

    /// <summary>Whether the element itself is mirrored now. See <see cref="Mirrors"/>.</summary>
    public bool IsMirrored
    {
        get
        {
            Refresh();
            return isMirrored;
        }
    }

    public Vector2 Size
    {
        get
        {
            Refresh();
            return size;
        }
    }

    public float Width => Size.X;

    public float Height => Size.Y;

    /// <summary>The element's rectangle, relative to its pivot.</summary>
    public Rect Rect
    {
        get
        {
            Refresh();
            return RectAround(size);
        }
    }

    /// <summary>The smallest upright rectangle around the element, which may itself be rotated, in screen pixels.</summary>
    public Rect ScreenRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var (min, max) = (corners[0], corners[0]);
            foreach (var corner in corners)
                (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
            return Rect.Between(new(min.X, min.Y), new(max.X, max.Y));
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            if (IsStale)
                UpdatePlace();
            return new(place, depth);
        }
        set
        {
            if (LocalPosition == value)
                return;
            depth = value.Z;
            anchoredPosition += new Vector2(isMirrored ? place.X - value.X : value.X - place.X, value.Y - place.Y);
            Touch();
        }
    }

    /// <summary>The rectangle that the parent's layout gives to the element, relative to the parent's pivot. Null without layout.</summary>
    internal Rect? LayoutRect { get; set; }

    internal UserInterface Interface { get; }

    private RectTransform? Above => Parent as RectTransform;

    private LayoutGroup? Layout => SceneObject.Get<LayoutGroup>();

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        (anchorMin, anchorMax) = (min, max);
        Touch();
    }

    public void SetOffsets(Vector2 min, Vector2 max)
    {
        var (size, place) = (max - min, min + (max - min) * pivot);
        if (size == sizeDelta && place == anchoredPosition)
            return;
        (sizeDelta, anchoredPosition) = (size, place);
        Touch();
    }

    /// <summary>Makes the element fill its parent, except for a margin.</summary>
    public void Stretch(Padding margin = default)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        SetOffsets(new(margin.Left, margin.Bottom), new(-margin.Right, -margin.Top));
    }

    /// <summary>
    /// Gives the element a fixed size and attaches its anchor point to the same point of the parent. The coordinates are distances from the
    /// parent's edges inwards.
    /// </summary>
    public void Pin(Vector2 anchor, float x, float y, float width, float height)
    {
        anchorMin = anchorMax = pivot = anchor;
        anchoredPosition = new(anchor.X > 0.75f ? -x : x, anchor.Y > 0.75f ? -y : y);
        sizeDelta = new(width, height);
        Touch();
    }

    /// <summary>Fixes the element's current place and size, so that they no longer depend on the parent's size or the content.</summary>
    public void Freeze()
    {
        var (now, centre) = (Size, Above?.Rect.Centre ?? Vector2.Zero);
        anchorMin = anchorMax = Anchor.Centre;
        (sizeDelta, fit) = (now, Fit.None);
        anchoredPosition = new(isMirrored ? centre.X - place.X : place.X - centre.X, place.Y - centre.Y);
        Touch();
    }

    /// <summary>Fills in the corners in screen pixels: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new(rect.Left, rect.Bottom, 0));
        corners[1] = ToWorld(new(rect.Left, rect.Top, 0));
        corners[2] = ToWorld(new(rect.Right, rect.Top, 0));
        corners[3] = ToWorld(new(rect.Right, rect.Bottom, 0));
    }

    public bool ContainsScreenPoint(Vector2 point)
    {
        var local = ToLocal(new(point, Position.Z));
        return Rect.Contains(new(local.X, local.Y));
    }

    /// <summary>
    /// Returns the width that the element asks a layout for: its own or, if <see cref="Fit"/> says so, that of its content.
    /// </summary>
    internal float WantedWidth() => fit.HasFlag(Fit.Width) ? ContentWidth() : sizeDelta.X;

    internal float WantedHeight(float width) => fit.HasFlag(Fit.Height) ? ContentHeight(width) : sizeDelta.Y;

    /// <summary>Has the element and all layouts that depend on it computed again, as its content has a new size or order.</summary>
    internal void ContentChanged() => Touch();

    protected internal override void ParentChanged()
    {
        LayoutRect = null;
        base.ParentChanged();
    }

    protected internal override void ChildrenChanged()
    {
        Interface.Redraw();
        if (Layout is not null)
            Touch();
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Touch();
    }

    private void Touch()
    {
        Changed();
        if (SceneObject is not null && Above is { } above && (above.Layout is not null || above.fit != Fit.None))
            above.Touch();
    }

    private void UpdatePlace()
    {
        if (Parent is null && SceneObject.Get<Canvas>() is { } canvas)
            (size, place) = (canvas.Size, canvas.ScreenCentre);
        else if (LayoutRect is { } slot && !ignoresLayout && Above?.Layout is not null)
            (size, place) = (slot.Size, slot.At(pivot));
        else
            PlaceByAnchors(Above?.Rect ?? default);
        isMirrored = Interface.Fonts.IsRightToLeft && Above is { } above && (above.mirrors ?? above.IsMirrored);
        if (isMirrored)
            place.X = 2 * Above!.Rect.Centre.X - place.X;
        Layout?.Arrange(this, RectAround(size));
    }

    /// <summary>Returns the rectangle of an element of this size, relative to its pivot.</summary>
    private Rect RectAround(Vector2 size) => new(-size.X * (isMirrored ? 1 - pivot.X : pivot.X), -size.Y * pivot.Y, size.X, size.Y);

    private void PlaceByAnchors(Rect parent)
    {
        var held = Rect.Between(parent.At(anchorMin), parent.At(anchorMax));
        size = held.Size + sizeDelta;
        if (fit.HasFlag(Fit.Width))
            size.X = ContentWidth();
        if (fit.HasFlag(Fit.Height))
            size.Y = ContentHeight(size.X);
        place = held.At(pivot) + anchoredPosition;
    }

    private float ContentWidth()
    {
        var width = 0f;
        foreach (var component in SceneObject.ComponentList)
            if (component is IContent content)
                width = Math.Max(width, content.WantedWidth);
        return width;
    }

    private float ContentHeight(float width)
    {
        var height = 0f;
        foreach (var component in SceneObject.ComponentList)
            if (component is IContent content)
                height = Math.Max(height, content.WantedHeight(width));
        return height;
    }
}

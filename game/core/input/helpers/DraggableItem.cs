using System.Numerics;

/// <summary>
/// An element that can be dragged over the whole canvas. It returns to its place unless the target of the drop accepts it.
/// </summary>
public class DraggableItem : Component, IBeginDrag, IDrag, IEndDrag, IPointerUp
{
    public delegate void OnDragBeginDelegate();

    /// <returns>Whether the drop target has accepted the item.</returns>
    public delegate bool OnDragEndDelegate();

    private bool dragging;
    private bool isDropped;
    private Vector2 offset;
    private SceneObject? initParent;
    private Place home;

    public OnDragBeginDelegate? OnDragBeginCallback { get; set; }

    public OnDragEndDelegate? OnDragEndCallback { get; set; }

    public OnDragEndDelegate? OnPointerUpCallback { get; set; }

    /// <summary>Whether an accepted item returns to its place, too, instead of being destroyed. For items that are reused.</summary>
    public bool DontDestroy { get; set; }

    /// <summary>The parent of the item while it is dragged.</summary>
    public Transform ParentCanvasTransform { get; set; } = null!;

    public virtual void OnBeginDrag(Pointer pointer)
    {
        (dragging, isDropped) = (true, false);
        OnDragBeginCallback?.Invoke();
        var rect = this.Rect();
        home = new(rect);
        // An item that stretches over its cell would stretch over the whole canvas: fix its size.
        rect.Freeze();
        SceneObject.SetParent(ParentCanvasTransform.SceneObject);
        SceneObject.SetLast();
        offset = pointer.Position - new Vector2(rect.Position.X, rect.Position.Y);
    }

    public virtual void OnDrag(Pointer pointer)
    {
        if (dragging)
            Transform.Position = new(pointer.Position - offset, 0);
    }

    public virtual void OnEndDrag(Pointer pointer)
    {
        // The same release has already been reported to <see cref="OnPointerUp"/>: don't drop the item twice.
        if (!isDropped)
            Drop(pointer, OnDragEndCallback);
    }

    public virtual void OnPointerUp(Pointer pointer) => Drop(pointer, OnPointerUpCallback);

    protected override void OnCreated() => initParent = SceneObject.Parent;

    /// <summary>Returns the item to its place if its screen closes during a drag.</summary>
    protected override void OnDisabled()
    {
        if (dragging)
            GoHome();
    }

    private void Drop(Pointer pointer, OnDragEndDelegate? callback)
    {
        dragging = false;
        if (callback is null)
            return;
        isDropped = true;
        if (!pointer.IsCancelled && callback() && !DontDestroy)
            SceneObject.Destroy();
        else if (this.IsAlive())
            GoHome();
    }

    private void GoHome()
    {
        dragging = false;
        if (!initParent.IsAlive())
            return;
        SceneObject.SetParent(initParent);
        home.Restore(this.Rect());
        // Puts the item back on its anchors, wherever they lie in the cell.
        this.Rect().AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Anchors and size of the item before it was dragged.</summary>
    private readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 SizeDelta)
    {
        public Place(RectTransform rect) : this(rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) { }

        public void Restore(RectTransform rect)
        {
            if (this == default)
                return;
            rect.SetAnchors(AnchorMin, AnchorMax);
            rect.SizeDelta = SizeDelta;
        }
    }
}

using System.Numerics;

/// <summary>An element that can be carried over the whole canvas, and goes home unless whoever it is dropped on keeps it.</summary>
public class DraggableItem : Component, IBeginDrag, IDrag, IEndDrag, IPointerUp
{
    public delegate void OnDragBeginDelegate();

    /// <returns>Whether the item was taken in.</returns>
    public delegate bool OnDragEndDelegate();

    private bool dragging;
    private bool isDropped;
    private Vector2 offset;
    private SceneObject? initParent;
    private Place home;

    public OnDragBeginDelegate? OnDragBeginCallback { get; set; }

    public OnDragEndDelegate? OnDragEndCallback { get; set; }

    public OnDragEndDelegate? OnPointerUpCallback { get; set; }

    /// <summary>Also an item that was taken in goes home, as those do that are used again.</summary>
    public bool DontDestroy { get; set; }

    /// <summary>What it travels under.</summary>
    public Transform ParentCanvasTransform { get; set; } = null!;

    public virtual void OnBeginDrag(Pointer pointer)
    {
        (dragging, isDropped) = (true, false);
        OnDragBeginCallback?.Invoke();
        var rect = this.Rect();
        home = new(rect);
        // An item that fills its cell would fill the whole canvas.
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
        // The same release has been told as the pointer's up already; it must not drop the item twice.
        if (!isDropped)
            Drop(OnDragEndCallback);
    }

    public virtual void OnPointerUp(Pointer pointer) => Drop(OnPointerUpCallback);

    protected override void OnCreated() => initParent = SceneObject.Parent;

    /// <summary>An item whose screen closes under the player's hand goes home untaken.</summary>
    protected override void OnDisabled()
    {
        if (dragging)
            GoHome();
    }

    private void Drop(OnDragEndDelegate? callback)
    {
        dragging = false;
        if (callback is null)
            return;
        isDropped = true;
        if (callback() && !DontDestroy)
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
        // The cell's own place for it, whichever corner the cell is held by.
        this.Rect().AnchoredPosition = Vector2.Zero;
    }

    /// <summary>How the rectangle was held before it was picked up.</summary>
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

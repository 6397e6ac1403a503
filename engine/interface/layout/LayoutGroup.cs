namespace Drelan.Engine;

/// <summary>Arranges the children of an element. Inactive children take no space.</summary>
public abstract class LayoutGroup : Component, IContent
{
    private Padding padding;

    public Padding Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    public abstract float WantedWidth { get; }

    public abstract float WantedHeight(float width);

    /// <param name="room">The element's rectangle, relative to its pivot.</param>
    internal abstract void Arrange(RectTransform parent, Rect room);

    /// <summary>Returns the children that take part in the layout, in their order.</summary>
    internal static ChildWalk ChildrenOf(SceneObject parent) => new(parent);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ContentChanged();
    }

    protected override void OnEnabled() => ContentChanged();

    private void ContentChanged() => (Transform as RectTransform)?.ContentChanged();

    /// <summary>Enumerates the children of a layout without allocating memory.</summary>
    internal struct ChildWalk(SceneObject parent)
    {
        private int index = -1;

        public readonly RectTransform Current => (RectTransform)parent.Children[index].Transform;

        public readonly ChildWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++index < parent.Children.Count)
                if (parent.Children[index] is { ActiveSelf: true } child
                    && child.IsAlive()
                    && child.Transform is RectTransform { IgnoresLayout: false })
                    return true;
            return false;
        }
    }
}

namespace Drelan.Engine;

/// <summary>Gives the children of an element their rectangles. Inactive ones take no room.</summary>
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

    /// <param name="room">The element's rectangle, as seen from its pivot.</param>
    internal abstract void Arrange(RectTransform parent, Rect room);

    /// <summary>The children that take part, in their order.</summary>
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

    /// <summary>Walks without allocating.</summary>
    internal struct ChildWalk(SceneObject parent)
    {
        private int index = -1;

        public readonly RectTransform Current => (RectTransform)parent.Children[index].Transform;

        public readonly ChildWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++index < parent.Children.Count)
                if (parent.Children[index] is { ActiveSelf: true } child && child.IsAlive() && child.Transform is RectTransform { IgnoresLayout: false })
                    return true;
            return false;
        }
    }
}

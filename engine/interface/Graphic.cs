namespace Drelan.Engine;

/// <summary>Something to see on an interface element. Several on one element lie above each other in their order.</summary>
public abstract class Graphic : Component
{
    private Color color = Color.White;

    /// <summary>What the picture is multiplied with.</summary>
    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    /// <summary>Taken instead while the widget it belongs to is pointed at.</summary>
    public Color? HoverColor { get; set; }

    /// <summary>Whether pointers meet it.</summary>
    public bool IsHit { get; set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    protected override void OnEnabled() => Redraw();

    protected override void OnDisabled() => Redraw();

    /// <summary>Draws into the painter's area. Runs only when something on the screen has changed.</summary>
    protected internal abstract void Paint(Painter painter);

    protected Color ColorFor(Painter painter) => painter.State == WidgetState.Hover ? HoverColor ?? color : color;

    protected void Redraw() => RectTransform.Interface.Redraw();

    protected bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        Redraw();
        return true;
    }
}

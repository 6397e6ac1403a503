namespace Drelan.Engine;

/// <summary>A visible component of an interface element. If an element has several, later ones are drawn above earlier ones.</summary>
public abstract class Graphic : Component
{
    private Color color = Color.White;

    /// <summary>The colour that the graphic is multiplied with.</summary>
    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    /// <summary>Replaces <see cref="Color"/> while the pointer is over the graphic's widget. If null, the colour stays the same.</summary>
    public Color? HoverColor { get; set; }

    /// <summary>Whether the graphic catches pointers. If false, they reach the elements behind it.</summary>
    public bool IsHit { get; set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    protected override void OnEnabled() => Redraw();

    protected override void OnDisabled() => Redraw();

    /// <summary>Draws the graphic into <see cref="Painter.Area"/>. Only called when something on the screen has changed.</summary>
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

using System.Numerics;

namespace Drelan.Engine;

/// <summary>Methods for building interface trees with chained calls.</summary>
public static class InterfaceBuilding
{
    /// <summary>A new interface element, in no scene yet.</summary>
    public static SceneObject Element(string name) => new(name, new RectTransform());

    public static RectTransform Rect(this SceneObject element) => (RectTransform)element.Transform;

    public static RectTransform Rect(this Component component) => (RectTransform)component.Transform;

    /// <summary>Adds a child element. It fills its parent until it is placed in another way.</summary>
    public static ObjectBuilder Element(this ObjectBuilder parent, string name, Action<ObjectBuilder>? build = null)
    {
        var element = Element(name);
        element.Rect().Stretch();
        return parent.Child(element, build);
    }

    /// <summary>
    /// Attaches the element to a point of its parent, with a fixed size. Distances count inwards from the parent's edges.
    /// </summary>
    public static ObjectBuilder Pin(this ObjectBuilder element, Vector2 anchor, float x, float y, float width, float height)
    {
        element.Built.Rect().Pin(anchor, x, y, width, height);
        return element;
    }

    /// <summary>Makes the element fill its parent, except for a margin.</summary>
    public static ObjectBuilder Stretch(this ObjectBuilder element, Padding margin = default)
    {
        element.Built.Rect().Stretch(margin);
        return element;
    }

    /// <summary>Sets the element's size only, for parents that arrange their children.</summary>
    public static ObjectBuilder Size(this ObjectBuilder element, float width, float height)
    {
        element.Built.Rect().SetAnchors(Anchor.Centre, Anchor.Centre);
        element.Built.Rect().SizeDelta = new(width, height);
        return element;
    }

    /// <summary>Makes the element as large as its content, in width, height or both.</summary>
    public static ObjectBuilder Fits(this ObjectBuilder element, Fit fit = Fit.Both)
    {
        element.Built.Rect().Fit = fit;
        return element;
    }

    /// <summary>See <see cref="RectTransform.Mirrors"/>.</summary>
    public static ObjectBuilder Mirrors(this ObjectBuilder element, bool mirrors = true)
    {
        element.Built.Rect().Mirrors = mirrors;
        return element;
    }

    /// <summary>Lets the element take a share of the space that is left over in a list.</summary>
    public static ObjectBuilder Grows(this ObjectBuilder element, float share = 1)
    {
        element.Built.Rect().Grow = share;
        return element;
    }

    /// <summary>Lays the children out below each other.</summary>
    public static ObjectBuilder Column(
        this ObjectBuilder element, float gap = 0, Padding padding = default, bool stretches = true, Vector2? align = null) =>
        element.With<ListLayout>(list =>
            (list.Gap, list.Padding, list.Stretches, list.Align) = (gap, padding, stretches, align ?? Anchor.TopLeft));

    /// <summary>Lays the children out side by side.</summary>
    public static ObjectBuilder Row(
        this ObjectBuilder element, float gap = 0, Padding padding = default, bool stretches = false, Vector2? align = null) =>
        element.With<ListLayout>(list =>
            (list.Sideways, list.Gap, list.Padding, list.Stretches, list.Align) = (true, gap, padding, stretches, align ?? Anchor.Left));

    public static ObjectBuilder Grid(this ObjectBuilder element, float cell, float gap, int columns = 0, Padding padding = default) =>
        element.With<GridLayout>(grid => (grid.Cell, grid.Gap, grid.Columns, grid.Padding) = (new(cell), new(gap), columns, padding));
}

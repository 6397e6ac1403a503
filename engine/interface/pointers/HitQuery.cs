/*
 * Searches the canvases and the children of each element from last to first, so what comes later
 * counts as lying on top. First stops at the topmost hit, while Collect gathers all hits in the
 * same order. Both ask IsOpen whether to enter a branch, and IsHit whether the element itself
 * catches the point.
 */
using System.Numerics;

namespace Drelan.Engine;

/// <summary>Finds the elements under a point by walking them from the topmost down.</summary>
internal static class HitQuery
{
    public static SceneObject? First(List<Canvas> canvases, Vector2 point, SceneObject? except)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (FirstIn(canvases[i].SceneObject, point, except) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Appends to the list without clearing it, the topmost element first.
    /// </summary>
    public static void Collect(List<Canvas> canvases, Vector2 point, List<SceneObject> into)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            CollectIn(canvases[i].SceneObject, point, into);
    }

    private static SceneObject? FirstIn(SceneObject element, Vector2 point, SceneObject? except)
    {
        // Leaves out the whole branch of the excepted element, not just the element.
        if (element == except || !IsOpen(element, point, out var opensChildren))
            return null;
        if (opensChildren)
            for (var i = element.Children.Count - 1; i >= 0; i--)
                if (FirstIn(element.Children[i], point, except) is { } found)
                    return found;
        // Comes after the children, so a child wins over its parent. A mask that hides the
        // children still leaves the element itself to be hit.
        return IsHit(element, point) ? element : null;
    }

    private static void CollectIn(SceneObject element, Vector2 point, List<SceneObject> into)
    {
        if (!IsOpen(element, point, out var opensChildren))
            return;
        if (opensChildren)
            for (var i = element.Children.Count - 1; i >= 0; i--)
                CollectIn(element.Children[i], point, into);
        if (IsHit(element, point))
            into.Add(element);
    }

    /// <summary>Returns whether pointers can reach the element at this point, and whether a mask hides its children there.</summary>
    private static bool IsOpen(SceneObject element, Vector2 point, out bool opensChildren)
    {
        opensChildren = true;
        // An inactive element closes the way to everything below it, too.
        if (!element.ActiveSelf || !element.IsAlive() || element.Transform is not RectTransform rect)
            return false;
        foreach (var component in element.ComponentList)
        {
            // A group with IsHit off closes the branch, unless it is also a filter that lets the
            // point through.
            if (component is Group { IsHit: false } or IHitFilter && !IsLetThrough(component, point))
                return false;
            // The loop goes on after a mask, as a later component can still close the branch.
            if (component is Mask { IsActive: true })
                opensChildren = rect.ContainsScreenPoint(point);
        }
        return true;
    }

    /// <summary>
    /// An inactive filter holds nothing back.
    /// </summary>
    private static bool IsLetThrough(Component component, Vector2 point) =>
        component is IHitFilter filter && (!component.IsActive || filter.IsHit(point));

    /// <summary>
    /// One active graphic under the point is enough. An element without any is passed over, but its
    /// children can still be found.
    /// </summary>
    private static bool IsHit(SceneObject element, Vector2 point)
    {
        foreach (var component in element.ComponentList)
            if (component is Graphic { IsHit: true, IsActive: true } graphic && graphic.RectTransform.ContainsScreenPoint(point))
                return true;
        return false;
    }
}

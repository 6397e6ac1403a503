using System.Numerics;

public enum ColliderInteraction
{
    Inside = 0,
    Outside = 1,
}

/// <summary>Limits where an element reacts to pointers: only inside, or only outside, the given zones.</summary>
public sealed class Collider2DRaycastFilter : Component, IHitFilter
{
    public FlatZone? RaycastZone { get; set; }

    public IReadOnlyList<FlatZone> RaycastZones { get; set; } = [];

    public ColliderInteraction InteractionWithCollider { get; set; }

    /// <summary>The element whose plane the zones lie in. Without it, the element never reacts.</summary>
    public RectTransform? TargetRectTransform { get; set; }

    public bool IsHit(Vector2 point) => IsRaycastLocationValid(point, null);

    /// <param name="eventCamera">Ignored, as all elements lie in the plane of the screen.</param>
    public bool IsRaycastLocationValid(Vector2 screenPos, Camera? eventCamera)
    {
        if (!SceneObject.Active || TargetRectTransform is null)
            return false;
        var isInside = RaycastZone?.Contains(screenPos) == true || RaycastZones.Any(zone => zone.Contains(screenPos));
        return InteractionWithCollider switch
        {
            ColliderInteraction.Inside => isInside,
            ColliderInteraction.Outside => !isInside,
            _ => false,
        };
    }
}

/// <summary>An area of an element: its rectangle, or the largest ellipse that fits in it.</summary>
public sealed class FlatZone : Component
{
    public bool IsRound { get; set; }

    public bool Contains(Vector2 screenPoint)
    {
        var rect = this.Rect();
        if (!IsActive || !rect.ContainsScreenPoint(screenPoint))
            return false;
        var local = rect.ToLocal(new(screenPoint, 0));
        return !IsRound || ((new Vector2(local.X, local.Y) - rect.Rect.Centre) * 2 / rect.Size).LengthSquared() <= 1;
    }
}

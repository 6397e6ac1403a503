using System.Numerics;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>The colliders that a query asks for.</summary>
internal readonly record struct Wanted(int Mask, bool Triggers)
{
    public bool Has(Collider collider) => (Mask >> collider.SceneObject.Layer & 1) != 0;
}

/// <summary>Tests a ray against everything near it. Keeps the nearest hit, or all hits if there is a list.</summary>
internal struct RaySink(Vector3 origin, Vector3 direction, float longest, Wanted wanted, List<RayHit>? all) : ISink<IDynamicTreeProxy>
{
    public RayHit Nearest { get; private set; }

    public void Add(in IDynamicTreeProxy proxy)
    {
        var touchable = (ITouchable)proxy;
        if (!wanted.Has(touchable.Owner) || !TryHit(touchable, out var hit))
            return;
        if (all is not null)
            all.Add(hit);
        else
            (Nearest, longest) = (hit, hit.Distance);
    }

    public readonly bool TryHit(ITouchable touchable, out RayHit hit)
    {
        hit = default;
        // Cast from where the ray enters the bounding box, as the tests of the shapes lose precision over long distances.
        if (!touchable.WorldBoundingBox.RayIntersect(origin, direction, out var enter) || enter > longest)
            return false;
        if (!touchable.Cast(origin + direction * enter, direction, out var normal, out var way))
            return false;
        if (normal == JVector.Zero)
        {
            // A collider that contains the origin doesn't count.
            if (enter == 0)
                return false;
            normal = SideAt(touchable.WorldBoundingBox, origin + direction * enter);
        }
        way += enter;
        if (way > longest)
            return false;
        hit = new(origin + direction * way, Vector3.Normalize(normal), way, touchable.Owner);
        return true;
    }

    /// <summary>
    /// Returns the normal of the side at which the ray enters the box. A shape that begins right there has the same normal.
    /// </summary>
    private readonly Vector3 SideAt(in JBoundingBox box, Vector3 place)
    {
        var (normal, least) = (-direction, float.MaxValue);
        for (var axis = 0; axis < 3; axis++)
        {
            Vector3 corner = direction[axis] > 0 ? box.Min : box.Max;
            if (direction[axis] == 0 || MathF.Abs(place[axis] - corner[axis]) is var away && away >= least)
                continue;
            (normal, least) = (default, away);
            normal[axis] = -MathF.Sign(direction[axis]);
        }
        return normal;
    }
}

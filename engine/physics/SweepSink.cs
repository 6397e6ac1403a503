using System.Numerics;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>Finds the first collider that a moving box meets. Colliders that the box touches from the start don't count.</summary>
internal struct SweepSink(SupportPrimitives.Box box, JQuaternion rotation, JVector position, JVector sweep, Wanted wanted)
    : ISink<IDynamicTreeProxy>
{
    private float nearest = float.PositiveInfinity;

    public RayHit Nearest { get; private set; }

    public void Add(in IDynamicTreeProxy proxy)
    {
        var touchable = (ITouchable)proxy;
        if (!wanted.Has(touchable.Owner) || !touchable.Sweep(box, rotation, position, sweep, out var point, out var normal, out var way))
            return;
        if (way > 1 || way >= nearest || normal == JVector.Zero)
            return;
        nearest = way;
        Nearest = new(point, -(Vector3)normal, way * sweep.Length(), touchable.Owner);
    }
}

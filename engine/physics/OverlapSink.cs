using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>Collects the colliders that overlap a shape.</summary>
internal readonly struct OverlapSink<T>(T shape, JQuaternion rotation, JVector position, Wanted wanted, List<Collider> found)
    : ISink<IDynamicTreeProxy>
    where T : ISupportMappable
{
    public void Add(in IDynamicTreeProxy proxy)
    {
        var touchable = (ITouchable)proxy;
        if (wanted.Has(touchable.Owner) && touchable.Overlaps(shape, rotation, position))
            found.Add(touchable.Owner);
    }
}

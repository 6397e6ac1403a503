using Jitter2.Collision;

namespace Drelan.Engine;

/// <summary>
/// Lets two shapes collide only if their layers do. Terrain makes its contacts by itself, see <see cref="HeightTile.Carry"/>.
/// </summary>
internal sealed class ContactFilter(LayerRules rules) : IBroadPhaseFilter
{
    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        var (one, other) = ((ITouchable)proxyA, (ITouchable)proxyB);
        if (!rules.Touch(one.Owner, other.Owner)
            || one.Owner.AttachedBody is { PassesThroughOthers: true } && other.Owner.AttachedBody is { PassesThroughOthers: true })
            return false;
        if (one is HeightTile ground)
            ground.Carry((ColliderShape)other);
        else if (other is HeightTile otherGround)
            otherGround.Carry((ColliderShape)one);
        else
            return true;
        return false;
    }
}

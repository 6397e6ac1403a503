using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>What stands in the trees that questions are put to: the shape of a collider, or a piece of ground.</summary>
internal interface ITouchable : IDynamicTreeProxy
{
    Collider Owner { get; }

    /// <param name="way">Way in units of <paramref name="direction"/>.</param>
    /// <param name="normal">Zero when the origin lies inside.</param>
    bool Cast(in JVector origin, in JVector direction, out JVector normal, out float way);

    bool Overlaps<T>(in T shape, in JQuaternion rotation, in JVector position) where T : ISupportMappable;

    /// <param name="way">The part of the sweep that is free, 0 when they overlap from the start.</param>
    /// <param name="normal">From the moving shape to this one.</param>
    bool Sweep<T>(in T shape, in JQuaternion rotation, in JVector position, in JVector sweep, out JVector point, out JVector normal, out float way)
        where T : ISupportMappable;
}

using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>Something that physics queries can find: the shape of a collider, or terrain.</summary>
internal interface ITouchable : IDynamicTreeProxy
{
    Collider Owner { get; }

    /// <param name="way">Distance to the hit, in lengths of <paramref name="direction"/>.</param>
    /// <param name="normal">Normal of the surface. Zero if the origin lies inside.</param>
    bool Cast(in JVector origin, in JVector direction, out JVector normal, out float way);

    bool Overlaps<T>(in T shape, in JQuaternion rotation, in JVector position) where T : ISupportMappable;

    /// <param name="way">Share of the sweep before the two meet. 0 if they overlap from the start.</param>
    /// <param name="normal">Direction from the moving shape to this one.</param>
    bool Sweep<T>(
        in T shape, in JQuaternion rotation, in JVector position, in JVector sweep, out JVector point, out JVector normal, out float way)
        where T : ISupportMappable;
}

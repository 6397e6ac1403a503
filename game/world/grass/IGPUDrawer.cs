using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.IndirectDraw;

/// <summary>A patch of grass.</summary>
/// <param name="Lods">What its tufts look like, the most common first.</param>
public readonly record struct DrawInstance(Vector3 Position, Quaternion Rotation, IReadOnlyList<Mesh> Lods);

/// <summary>A circle in which no grass is to stand.</summary>
/// <param name="Radius">Metres.</param>
public readonly record struct DrawInstanceRemover(Vector3 Position, float Radius);

/// <summary>Draws the grass around the player.</summary>
public interface IGPUDrawer : IBean
{
    /// <summary>Lets the grass of a tile grow, a little each frame. Ignored while the tile has grass.</summary>
    void AddInstances(TileCoord coord, List<DrawInstance> instances);

    /// <summary>The grass of the land at that place has still to come up.</summary>
    bool IsGrowingAt(Vector3 place);

    void RemoveCoord(TileCoord coord);

    /// <summary>Cuts the grass in a circle, also what grows there later.</summary>
    void AddRemover(DrawInstanceRemover remover);
}

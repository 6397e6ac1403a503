using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.IndirectDraw;

/// <summary>A patch of grass.</summary>
/// <param name="Lods">The meshes of the patch's tufts, the most common one first.</param>
public readonly record struct DrawInstance(Vector3 Position, Quaternion Rotation, IReadOnlyList<Mesh> Lods);

/// <summary>A circle in which no grass must stand.</summary>
/// <param name="Radius">In metres.</param>
public readonly record struct DrawInstanceRemover(Vector3 Position, float Radius)
{
    /// <summary>
    /// Whether a place lies in the circle, at any height: the ground below a floor on a slope is fitted to the floor only later.
    /// </summary>
    public bool Clears(Vector3 place) => Maths.Flat(place - Position).LengthSquared() < Radius * Radius;
}

/// <summary>Draws the grass around the player.</summary>
public interface IGPUDrawer : IBean
{
    /// <summary>Adds the grass of a tile, which appears when the player is near. Ignored if the tile has grass already.</summary>
    void AddInstances(TileCoord coord, List<DrawInstance> instances);

    /// <summary>Whether the grass on the tile at that place is not shown yet.</summary>
    bool IsGrowingAt(Vector3 place);

    void RemoveCoord(TileCoord coord);

    /// <summary>Removes the grass in a circle, and keeps new grass from growing there.</summary>
    void AddRemover(DrawInstanceRemover remover);
}

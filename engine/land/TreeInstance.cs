using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// One of the many things that stand on a tile without being objects: a tree, a mushroom, a patch of grass.
/// </summary>
/// <param name="Position">Inside the tile, each part 0 to 1 of the terrain's <see cref="LandTerrain.Size"/>.</param>
/// <param name="Prototype">Index among the terrain's prototypes.</param>
/// <param name="Yaw">Degrees.</param>
/// <param name="Tint">Multiplies the colours, 1 as they are.</param>
/// <param name="IsHidden">It keeps its place, but is not there.</param>
public readonly record struct TreeInstance(
    Vector3 Position, int Prototype, float Scale = 1, float Yaw = 0, float Tint = 1, bool IsHidden = false);

/// <summary>A whole object that the land places, to be made from its template.</summary>
/// <param name="Position">In the world.</param>
public readonly record struct PlacedObject(Template Template, Vector3 Position, float Yaw, float Scale = 1);

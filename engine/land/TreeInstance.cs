using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// One of the many things that stand on a tile without being objects: a tree, a mushroom, a patch of grass.
/// </summary>
/// <param name="Position">The position in the tile, from 0 to 1 on each axis, as a share of <see cref="LandTerrain.Size"/>.</param>
/// <param name="Prototype">The index of the template in <see cref="LandTerrain.Prototypes"/>.</param>
/// <param name="Yaw">Rotation about the vertical axis, in degrees.</param>
/// <param name="Tint">Factor for the colours: 1 keeps them, less is darker.</param>
/// <param name="IsHidden">Whether the thing is not shown. Hidden things keep their index.</param>
public readonly record struct TreeInstance(
    Vector3 Position, int Prototype, float Scale = 1, float Yaw = 0, float Tint = 1, bool IsHidden = false);

/// <summary>An object that the land places on a tile. Created from its template when the tile is built.</summary>
/// <param name="Position">The position in the world.</param>
public readonly record struct PlacedObject(Template Template, Vector3 Position, float Yaw, float Scale = 1);

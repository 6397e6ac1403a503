using System.Numerics;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Ids made from places. Every client makes the same ones from the same land, so they travel and are saved without anything
/// else about the thing.
/// </summary>
public static class PositionId
{
    /// <summary>Of something in the world, whatever its height.</summary>
    public static int Of(Vector3 position) => DrelanUtils.HashCodeCombine(StableHash.Of(position.X), StableHash.Of(position.Z));

    /// <summary>The same for one of several kinds that may stand in one place.</summary>
    public static int Of(float x, float z, int kind) => DrelanUtils.HashCodeCombine(StableHash.Of(x), StableHash.Of(z), kind);
}

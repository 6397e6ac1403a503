using System.Numerics;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Makes ids from positions. All clients get the same ids for the same land, so an id is enough to send or save something about a thing.
/// </summary>
public static class PositionId
{
    /// <summary>The id of something at this position, whose height does not matter.</summary>
    public static int Of(Vector3 position) => DrelanUtils.HashCodeCombine(StableHash.Of(position.X), StableHash.Of(position.Z));

    /// <summary>The id of something at this position, where things of several kinds may stand.</summary>
    public static int Of(float x, float z, int kind) => DrelanUtils.HashCodeCombine(StableHash.Of(x), StableHash.Of(z), kind);
}

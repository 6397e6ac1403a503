using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Tells whether the wall of a house protects a figure from blows.</summary>
internal static class Cover
{
    /// <summary>Height above the feet at which a wall has to stand between two figures, in metres. Plaited fences are lower.</summary>
    private const float BreastHeight = 1.3f;

    /// <summary>
    /// How far a wall has to reach to at least one side of the line between two figures, in metres. Torches, posts and pillars are
    /// narrower, and protect nobody.
    /// </summary>
    private const float HalfWidth = 0.3f;

    /// <param name="attacker">Position of the attacker's feet.</param>
    /// <param name="target">Position of the target's feet.</param>
    public static bool IsBetween(GameEngine engine, Vector3 attacker, Vector3 target)
    {
        var way = target - attacker;
        var side = Maths.Normal(Vector3.Cross(Vector3.UnitY, way)) * HalfWidth;
        return IsBlocked(default) && (IsBlocked(side) || IsBlocked(-side));

        bool IsBlocked(Vector3 aside) => engine.Physics.Raycast(
            attacker + aside + BreastHeight * Vector3.UnitY, way, out _, way.Length(), engine.Layers.Mask(GameLayers.Building));
    }
}

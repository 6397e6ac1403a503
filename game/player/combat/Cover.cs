using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Tells whether the wall of a house protects a figure from blows.</summary>
internal static class Cover
{
    /// <summary>Height above the feet at which a wall has to stand between two figures, in metres. Plaited fences are lower.</summary>
    private const float BreastHeight = 1.3f;

    /// <param name="attacker">Position of the attacker's feet.</param>
    /// <param name="target">Position of the target's feet.</param>
    public static bool IsBetween(GameEngine engine, Vector3 attacker, Vector3 target) => engine.Physics.Raycast(
        attacker + BreastHeight * Vector3.UnitY, target - attacker, out _, Vector3.Distance(attacker, target),
        engine.Layers.Mask(GameLayers.Building));
}

using System.Numerics;
using Drelan.Kesh.Content.Story;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The places of the story, which are the same in every world. The land is shaped for them. They must never move, because worlds
/// are saved by position.
/// </summary>
public static class StoryPlaces
{
    /// <summary>The hill on which Veles sits at his table. It is visible from the start, but lies beyond the first tile.</summary>
    public static readonly Vector2 VelesHill = new(14, 121);

    /// <summary>The temple of the imps. It faces right (+x), where the only path comes from.</summary>
    public static readonly Vector2 ImpTemple = new(-243, 158);

    /// <summary>The camps in which villagers live until a village has work for them.</summary>
    public static readonly IReadOnlyDictionary<string, Vector2> Camps = new Dictionary<string, Vector2>
    {
        [SpecialistNPCType.Woodman] = new(-128, -124),
        [SpecialistNPCType.Cook] = new(254, 36),
        [SpecialistNPCType.Hunter] = new(138, -306),
    };

    /// <summary>Returns the yaw of a camp in degrees. Its owner turns his back to players who come from the start.</summary>
    public static float YawOfCamp(Vector2 camp) => MathF.Atan2(camp.X, camp.Y) * Maths.ToDegrees;

    /// <summary>The middle of Vizuv's pond at the height of the water, and the rotation of the arena, on whose +z he sits.</summary>
    public static Vector3 Arena => new(VizuvPond.Centre.X, LandShape.WaterLevel, VizuvPond.Centre.Y);

    /// <inheritdoc cref="Arena"/>
    public static Quaternion ArenaTurn => Maths.Yaw(VizuvPond.Yaw);

    public static Vector3 VizuvChair => InArena(VizuvArena.ChairPlace);

    /// <summary>The stone at which players call Vizuv.</summary>
    public static Vector3 VizuvStone => InArena(VizuvArena.StonePlace);

    /// <param name="place">Position relative to the arena's middle.</param>
    public static Vector3 InArena(Vector3 place) => Arena + Vector3.Transform(place, ArenaTurn);
}

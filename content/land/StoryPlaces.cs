using System.Numerics;
using Drelan.Kesh.Content.Story;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// Where the story happens. Every world has these places, and the land is shaped for them: worlds are saved by position, so none
/// of them ever moves.
/// </summary>
public static class StoryPlaces
{
    /// <summary>The hill on which Veles sits at his table, seen from where players begin. It lies beyond the first tile.</summary>
    public static readonly Vector2 VelesHill = new(14, 121);

    /// <summary>It looks to the right, where the only path comes from.</summary>
    public static readonly Vector2 ImpTemple = new(-243, 158);

    /// <summary>Where the neighbours live until a village has work for them.</summary>
    public static readonly IReadOnlyDictionary<string, Vector2> Camps = new Dictionary<string, Vector2>
    {
        [SpecialistNPCType.Woodman] = new(-128, -124),
        [SpecialistNPCType.Cook] = new(254, 36),
        [SpecialistNPCType.Hunter] = new(138, -306),
    };

    /// <summary>Degrees. Who lives there turns his back to those who come from the start.</summary>
    public static float YawOfCamp(Vector2 camp) => MathF.Atan2(camp.X, camp.Y) * Maths.ToDegrees;

    /// <summary>The middle of Vizuv's pond, on the water, and how the arena is turned: he sits on its +z.</summary>
    public static Vector3 Arena => new(VizuvPond.Centre.X, LandShape.WaterLevel, VizuvPond.Centre.Y);

    /// <inheritdoc cref="Arena"/>
    public static Quaternion ArenaTurn => Maths.Yaw(VizuvPond.Yaw);

    public static Vector3 VizuvChair => InArena(VizuvArena.ChairPlace);

    /// <summary>The stone at which he is called.</summary>
    public static Vector3 VizuvStone => InArena(VizuvArena.StonePlace);

    /// <param name="place">As seen from the arena's middle.</param>
    public static Vector3 InArena(Vector3 place) => Arena + Vector3.Transform(place, ArenaTurn);
}

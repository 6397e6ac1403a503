using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Turns gables so that they fill the end of a roof.</summary>
internal sealed class Gables(GameEngine engine)
{
    /// <summary>Metres from the middle of a wall to where the roofs next to it surely are.</summary>
    private const float Beside = 0.4f;

    /// <summary>Further in and below the ridge, where a roof that fits is above.</summary>
    private const float Within = 0.75f;

    private readonly List<RayHit> hits = [];

    public static bool Are(PiecePlan plan) => plan is { Kind: PartType.Wall, Turns: RotationType.Degrees180 };

    /// <summary>A gable, turned round where the slope above it goes the other way; none when it fits neither way.</summary>
    public Placed? UnderRoof(in Placed gable)
    {
        if (!StandsOutOfRoof(gable))
            return gable;
        var turned = gable with { Yaw = gable.Yaw + 180 };
        return StandsOutOfRoof(turned) ? null : turned;
    }

    /// <summary>There is a roof right below its high end, on one side of it or the other.</summary>
    private bool StandsOutOfRoof(in Placed gable)
    {
        var high = gable.Plan.Points.MaxBy(point => point.Place.Y).Place;
        foreach (var side in new[] { -Beside, Beside })
        {
            engine.Physics.RaycastAll(
                gable.ToWorld(new(high.X * Within, high.Y * Within, side)), -Vector3.UnitY, hits, high.Y * Within, engine.Layers.Mask("Building"));
            foreach (var hit in hits)
                if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>()?.IsRoof() == true)
                    return true;
        }
        return false;
    }
}

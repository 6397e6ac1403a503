using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Turns gables so that they fill the open end of a roof.</summary>
internal sealed class Gables(GameEngine engine)
{
    /// <summary>Distance from the middle of a wall at which the roof next to it is searched, in metres.</summary>
    private const float WallOffset = 0.4f;

    /// <summary>Where the search starts, as a share of the way to the gable's high end. A roof that fits is above that point.</summary>
    private const float SearchShare = 0.75f;

    private readonly List<RayHit> hits = [];

    public static bool IsGable(PiecePlan plan) => plan is { Kind: PartType.Wall, Turns: RotationType.Degrees180 };

    /// <summary>Returns the gable, turned round if the roof slopes the other way; null when it fits neither way.</summary>
    public Placed? UnderRoof(in Placed gable)
    {
        if (!StandsOutOfRoof(gable))
            return gable;
        var turned = gable with { Yaw = gable.Yaw + 180 };
        return StandsOutOfRoof(turned) ? null : turned;
    }

    /// <summary>Whether a roof lies below the high end of the gable, on either side.</summary>
    private bool StandsOutOfRoof(in Placed gable)
    {
        var high = gable.Plan.Points.MaxBy(point => point.Place.Y).Place;
        foreach (var side in new[] { -WallOffset, WallOffset })
        {
            engine.Physics.RaycastAll(
                gable.ToWorld(new(high.X * SearchShare, high.Y * SearchShare, side)), -Vector3.UnitY, hits, high.Y * SearchShare,
                engine.Layers.Mask(GameLayers.Building));
            foreach (var hit in hits)
                if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>()?.IsRoof() == true)
                    return true;
        }
        return false;
    }
}

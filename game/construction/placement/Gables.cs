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

    /// <summary>Whether the gable would close the open end of a roof, which lies right above the gable on one side only.</summary>
    public bool IsAtOpenEnd(in Placed gable) =>
        UnderRoof(gable) is { } fitting
        && HasRoof(fitting, -WallOffset, Vector3.UnitY, 1 - SearchShare) != HasRoof(fitting, WallOffset, Vector3.UnitY, 1 - SearchShare);

    /// <summary>Whether a roof lies below the high end of the gable, on either side.</summary>
    private bool StandsOutOfRoof(in Placed gable) =>
        HasRoof(gable, -WallOffset, -Vector3.UnitY, SearchShare) || HasRoof(gable, WallOffset, -Vector3.UnitY, SearchShare);

    /// <param name="beside">Distance from the gable, in metres. Negative on the other side.</param>
    /// <param name="share">How far to search, as a share of the gable's height.</param>
    private bool HasRoof(in Placed gable, float beside, Vector3 way, float share)
    {
        var high = gable.Plan.Points.MaxBy(point => point.Place.Y).Place;
        engine.Physics.RaycastAll(gable.ToWorld(new(high.X * SearchShare, high.Y * SearchShare, beside)), way, hits, high.Y * share,
            engine.Layers.Mask(GameLayers.Building));
        foreach (var hit in hits)
            if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>()?.IsRoof() == true)
                return true;
        return false;
    }
}

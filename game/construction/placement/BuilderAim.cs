using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Finds what a building player looks at. Skips everything between the camera and his back, but not what is right before him, even if he
/// looks down on it.
/// </summary>
internal sealed class BuilderAim : ISubBean
{
    /// <summary>Height above and below the end of the view ray in which ground is searched, in metres.</summary>
    private const float GroundSearch = 12;

    /// <summary>Distance before the player at which the view ray starts, in metres, so that it hits a wall right beside him.</summary>
    private const float RayStart = 1;

    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private readonly List<RayHit> hits = [];
    private readonly GameEngine engine = GameEngine.Current;

    /// <param name="distance">Length of the view ray in metres. If it hits nothing, the ground at its end counts.</param>
    /// <param name="throughPost">Whether to look through the boundary post, because it is being moved.</param>
    public Aim? Find(float distance, bool throughPost = false)
    {
        var ray = cameraManager.GetRayFromScreenCenter();
        var (eye, skipped) = (playerManager.GetLocalPlayerPosition(), Behind(ray));
        var isHit = TryHit(engine.Layers.Mask(GameLayers.Terrain, GameLayers.Building), out var hit);
        if (isHit && throughPost && hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { PartType: PartType.BoundaryPost })
            isHit = TryHit(engine.Layers.Mask(GameLayers.Terrain), out hit);
        return isHit
            ? new(hit.Collider.SceneObject.GetAbove<AnchoredBuilding>(), hit.Point, hit.Normal, eye, ray.Origin, ray.Direction)
            : null;

        bool TryHit(int mask, out RayHit hit)
        {
            engine.Physics.RaycastAll(ray.At(skipped), ray.Direction, hits, distance, mask);
            // Players can build in the place of a tomb or of a piece that they have just taken down, so what is behind it counts: the ground,
            // or the floor of a house.
            hit = hits.Find(static hit => hit.Collider.SceneObject.Get<TombController>() is null
                && hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is not { IsTakenDown: true });
            return hit.Collider is not null || engine.Physics.Raycast(ray.At(skipped + distance) + Vector3.UnitY * GroundSearch,
                -Vector3.UnitY, out hit, 2 * GroundSearch, engine.Layers.Mask(GameLayers.Terrain));
        }
    }

    /// <summary>
    /// Returns the piece that the player points at, or null. A roof is also found by its eaves, which are all that is visible from outside
    /// when it runs into a room.
    /// </summary>
    public AnchoredBuilding? FindPiece(float distance)
    {
        var ray = cameraManager.GetRayFromScreenCenter();
        engine.Physics.RaycastAll(ray.At(Behind(ray)), ray.Direction, hits, distance,
            engine.Layers.Mask(GameLayers.Terrain, GameLayers.Building), triggers: true);
        foreach (var hit in hits)
            if (!hit.Collider.IsTrigger || hit.Collider.SceneObject.Tag == AnchoredBuilding.Eaves)
                return hit.Collider.SceneObject.GetAbove<AnchoredBuilding>();
        return null;
    }

    /// <summary>Length of the part of the view ray that lies behind the player, in metres.</summary>
    private float Behind(in Ray ray)
    {
        var onwards = Maths.Flat(ray.Direction);
        return Math.Max(0, (Vector3.Dot(playerManager.GetLocalPlayerPosition() - ray.Origin, onwards) / onwards.Length() - RayStart)
            / onwards.Length());
    }
}

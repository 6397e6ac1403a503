using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Finds what a player who builds looks at. Nothing that is behind his back is meant; but what stands before him is, also when he looks
/// down on it from above.
/// </summary>
internal sealed class BuilderLook : ISubBean
{
    /// <summary>Metres above and below the aim in which there is ground.</summary>
    private const float GroundSearch = 12;

    /// <summary>Metres between who stands at a wall and what he looks at on it.</summary>
    private const float Beside = 1;

    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private readonly List<RayHit> met = [];
    private readonly GameEngine engine = GameEngine.Current;

    /// <param name="distance">Metres. Who looks at the horizon gets the ground as far away as his arms and eyes can judge it.</param>
    /// <param name="throughPost">Looks through the post of the village: it leaves where it stands.</param>
    public Aim? Find(float distance, bool throughPost = false)
    {
        var ray = cameraManager.GetRayFromScreenCenter();
        var (eye, skipped) = (playerManager.GetLocalPlayerPosition(), Behind(ray));
        var isHit = TryHit(engine.Layers.Mask("Terrain", "Building"), out var hit);
        if (isHit && throughPost && hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { PartType: PartType.BoundaryPost })
            isHit = TryHit(engine.Layers.Mask("Terrain"), out hit);
        return isHit ? new(hit.Collider.SceneObject.GetAbove<AnchoredBuilding>(), hit.Point, hit.Normal, eye, ray.Origin, ray.Direction) : null;

        bool TryHit(int mask, out RayHit hit) => engine.Physics.Raycast(ray.At(skipped), ray.Direction, out hit, distance, mask)
            || engine.Physics.Raycast(ray.At(skipped + distance) + Vector3.UnitY * GroundSearch, -Vector3.UnitY, out hit, 2 * GroundSearch,
                engine.Layers.Mask("Terrain"));
    }

    /// <summary>The piece that he points at, by its eaves, too: all that is seen from outside of a roof that runs into a room.</summary>
    public AnchoredBuilding? FindPiece(float distance)
    {
        var ray = cameraManager.GetRayFromScreenCenter();
        engine.Physics.RaycastAll(ray.At(Behind(ray)), ray.Direction, met, distance, engine.Layers.Mask("Terrain", "Building"), triggers: true);
        foreach (var hit in met)
            if (!hit.Collider.IsTrigger || hit.Collider.SceneObject.Tag == AnchoredBuilding.Eaves)
                return hit.Collider.SceneObject.GetAbove<AnchoredBuilding>();
        return null;
    }

    /// <summary>Metres along the look that lie behind his back.</summary>
    private float Behind(in Ray ray)
    {
        var onwards = Maths.Flat(ray.Direction);
        return Math.Max(0, (Vector3.Dot(playerManager.GetLocalPlayerPosition() - ray.Origin, onwards) / onwards.Length() - Beside) / onwards.Length());
    }
}

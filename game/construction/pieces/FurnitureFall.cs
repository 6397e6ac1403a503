using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Lets furniture fall, with its contents, when what it stands on goes, and lifts it out of a hill that returns meanwhile. Over land that
/// is not loaded yet, the fall waits. Wall furniture is taken down when its wall has gone.
/// </summary>
public sealed class FurnitureFall : Component, ISubBean
{
    /// <summary>Distance around a destroyed piece in which furniture may have stood on it, in metres.</summary>
    private const float SupportRadius = 2.5f;

    /// <summary>The longest pause between two checks whether the furniture stands on something, in seconds.</summary>
    private const float LookPause = 1;

    /// <summary>
    /// How far above or below furniture the ground is found, in metres. More than the greatest height at which a guest can build, or his
    /// furniture could stay out of reach.
    /// </summary>
    private const float MaxFall = 1000;

    /// <summary>How far behind wall furniture its wall may be, in metres.</summary>
    private const float WallDistance = 0.4f;

    /// <summary>Distances below this are not noticeable, in metres.</summary>
    private const float MinDrop = 0.05f;

    /// <summary>Smaller differences from the host's record come from rounding, in metres.</summary>
    private const float MinReturn = 0.001f;

    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly List<RayHit> hits = [];
    private readonly NearbyPieces nearby = new(GameEngine.Current);
    private readonly SlowUpdateProc slowUpdate;
    private AnchoredBuilding? piece;
    private int terrain, building, all;
    private bool isUnsure;
    private long toldIn;
    private float speed;

    public FurnitureFall() => slowUpdate = new(LookAgain, LookPause);

    /// <summary>The layers that the furniture can stand on.</summary>
    public IReadOnlyList<string> GroundLayers { get; set; } = [];

    protected override void OnStart()
    {
        piece = SceneObject.GetAbove<AnchoredBuilding>();
        (terrain, building, all) =
            (Engine.Layers.Mask(GameLayers.Terrain), Engine.Layers.Mask(GameLayers.Building), Engine.Layers.Mask([.. GroundLayers]));
        SceneContext.Instance.InjectDependenciesTo(this);
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
    }

    protected override void OnDisabled() => (isUnsure, speed) = (false, 0);

    protected override void OnDestroyed() => buildingManager?.RemoveListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);

    protected override void OnPhysicsStep()
    {
        slowUpdate.ProceedOnFixedUpdate();
        // Destroyed pieces keep their colliders until the end of the frame: look from the next one on.
        if (!isUnsure || Engine.Clock.Frame <= toldIn)
            return;
        if (piece?.PartType == PartType.WallFurniture)
            CheckWall();
        // Without the land, the furniture would fall onto stones and walls that the soil covers.
        else if (Find(Transform.Position + Vector3.UnitY * MaxFall, -Vector3.UnitY, 2 * MaxFall, terrain) is not { } land)
            isUnsure = false;
        else if (land.Y > Transform.Position.Y + 2 * MinDrop)
            ComeUp(land);
        // The ground may change during the fall.
        else
            Fall(FindBelow(Transform.Position, MaxFall)?.Y ?? land.Y);
    }

    private void OnBuilding(OnBuildEventParameters told)
    {
        if (told.Action == BuildAction.Destroyed && IsActive && Maths.Flat(told.Position - Transform.Position).Length() < SupportRadius)
            (isUnsure, toldIn) = (true, Engine.Clock.Frame);
    }

    /// <summary>
    /// Checks whether the furniture still stands on something. No event tells when other furniture below it falls, or that it was falling
    /// when the game ended. Only the host checks, as a guest may not have received all floors yet.
    /// </summary>
    private void LookAgain()
    {
        if (!isUnsure && piece is { PartType: not PartType.WallFurniture })
        {
            GoBack(piece.Guid);
            isUnsure = Engine.Rooms.IsMaster && FindBelow(Transform.Position, MinDrop) is null;
        }
        // Random pauses spread the checks of a village's furniture over many frames.
        slowUpdate.UpdateTime = LookPause * (1 + Random.Shared.NextSingle()) / 2;
    }

    /// <summary>
    /// Puts furniture back to where the host has it. It may have fallen on this client alone, or only part of the way before the land was
    /// unloaded. If nothing is below that place, a guest leaves it where it fell, as the host may be too far away to let it fall.
    /// </summary>
    private void GoBack(string guid)
    {
        if (buildingManager.GetBuildingPosition(guid) is { } place && Vector3.Distance(place, Transform.Position) > MinReturn
            && (Engine.Rooms.IsMaster || FindBelow(place, MinDrop) is not null))
            (Transform.Position, speed) = (place, 0);
    }

    private void CheckWall()
    {
        isUnsure = false;
        if (Engine.Rooms.IsMaster
            && Find(Transform.Position + Transform.Forward * MinDrop, -Transform.Forward, WallDistance, building) is null)
            buildingManager.RemoveBuilding(SceneObject, removedByMe: false, saveToRemote: true, moved: false);
    }

    private Vector3? FindBelow(Vector3 place, float distance) =>
        Find(place + Vector3.UnitY * 2 * MinDrop, -Vector3.UnitY, distance + 2 * MinDrop, all);

    private Vector3? Find(Vector3 from, Vector3 way, float distance, int layers)
    {
        Engine.Module<Physics>().RaycastAll(from, way, hits, distance, layers);
        foreach (var hit in hits)
            if (!hit.Collider.SceneObject.IsWithin(SceneObject))
                return hit.Point;
        return null;
    }

    private void Fall(float height)
    {
        var place = Transform.Position;
        if (speed == 0 && place.Y < height + MinDrop)
        {
            isUnsure = false;
            return;
        }
        speed -= Engine.Module<Physics>().Gravity.Y * GameClock.PhysicsStep;
        place.Y = Math.Max(height, place.Y - speed * GameClock.PhysicsStep);
        Transform.Position = place;
        if (place.Y > height)
            return;
        (isUnsure, speed) = (false, 0);
        if (Engine.Rooms.IsMaster && piece is not null)
            buildingManager.ChangeBuildingPosition(piece.Guid, place);
    }

    /// <summary>Lifts furniture a little above the ground that covers it. It then falls into its place.</summary>
    private void ComeUp(Vector3 ground)
    {
        speed = 0;
        Transform.Position = nearby.LieOn(ground) + Vector3.UnitY * 2 * MinDrop;
    }
}

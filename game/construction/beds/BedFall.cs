/*
 * Each destroyed building only raises a flag; the next physics step does the searching. Something
 * on the Building layer close below cancels a fall, otherwise the first ground found becomes its
 * target height. Later steps then lower the bed until it lands.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>On a bed: it comes down when the floor below it goes. Over ground that is not there yet, it waits.</summary>
public sealed class BedFall : Component, ISubBean
{
    private const float Reach = 50;

    /// <summary>Metres below it within which something carries it.</summary>
    private const float Support = 1;

    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly List<RayHit> hits = [];
    private bool isUnsure;
    /// <summary>
    /// World height at which the current fall ends; null while the bed is not falling.
    /// </summary>
    private float? ground;
    private float speed;

    /// <summary>What a bed can stand on.</summary>
    public IReadOnlyList<string> GroundLayers { get; set; } = [];

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
    }

    protected override void OnDisabled() => (isUnsure, ground) = (false, null);

    /// <summary>
    /// The manager is injected in OnStart, so it is still null if the object is destroyed before
    /// that.
    /// </summary>
    protected override void OnDestroyed() => buildingManager?.RemoveListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);

    protected override void OnPhysicsStep()
    {
        if (isUnsure)
        {
            var isCarried = FindBelow(Support, ["Building"]) is not null;
            ground = isCarried ? null : FindBelow(Reach, GroundLayers);
            // With neither support nor ground found, the flag stays set and the search repeats in
            // the next step.
            isUnsure = !isCarried && ground is null;
        }
        if (ground is { } height)
            Fall(height);
    }

    private void OnBuilding(OnBuildEventParameters told) => isUnsure |= told.Action == BuildAction.Destroyed && Enabled;

    private float? FindBelow(float distance, IReadOnlyList<string> layers)
    {
        // The ray starts 0.1 m above the bed's origin, so a distance of 1 reaches 0.9 m below it.
        Engine.Module<Physics>().RaycastAll(
            Transform.Position + new Vector3(0, 0.1f, 0), -Vector3.UnitY, hits, distance, Engine.Layers.Mask([.. layers]));
        foreach (var hit in hits)
            if (!HouseCheck.IsPartOf(hit.Collider.SceneObject, SceneObject))
                return hit.Point.Y;
        return null;
    }

    private void Fall(float height)
    {
        // Speed counts downwards, hence the minus: with gravity at -10, the first step gives 0.2
        // m/s and a drop of 4 mm.
        speed -= Engine.Module<Physics>().Gravity.Y * GameClock.PhysicsStep;
        var place = Transform.Position;
        place.Y = Math.Max(height, place.Y - speed * GameClock.PhysicsStep);
        Transform.Position = place;
        if (place.Y > height)
            return;
        (ground, speed) = (null, 0);
        if (Engine.Rooms.IsMaster && SceneObject.GetAbove<AnchoredBuilding>() is { } piece)
            buildingManager.ChangeBuildingPosition(piece.Guid, place);
    }
}

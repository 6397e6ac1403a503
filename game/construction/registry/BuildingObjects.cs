using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Creates and removes the objects of placed buildings, and adapts the ground to them.</summary>
/// <param name="home">Parent of the objects.</param>
internal sealed class BuildingObjects(SceneObject home) : IPostInject
{
    /// <summary>Largest distance of a building from the origin, in metres.</summary>
    private const float Farthest = 100_000;

    /// <summary>Distance from its middle at which a floor may touch the land of the next tile, in metres.</summary>
    private const float FloorReach = 3;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly CollapseEffect collapse = new(home);
    private MatchTerrainToColliders ground = null!;
    private FloatingFenceCleanup fences = null!;

    /// <summary>Raised with the new records of floors from old worlds, see <see cref="BuildingState.surveyed"/>.</summary>
    public event Action<IReadOnlyList<BuildingInstance>>? Surveyed;

    public void PostInject()
    {
        ground = context.InjectDependenciesTo(new MatchTerrainToColliders());
        ground.LandCame += Survey;
        fences = context.InjectDependenciesTo(new FloatingFenceCleanup());
    }

    /// <summary>Whether a record is valid. Records may come from any client.</summary>
    public static bool IsSound(in BuildingState state) =>
        state.guid is { Length: > 0 } && Maths.IsFinite(state.position) && state.position.Length() < Farthest
        && state.rotation.LengthSquared() is > 0.9f and < 1.1f;

    public static Bounds BoundsOf(SceneObject piece)
    {
        var (low, high) = (piece.Transform.Position, piece.Transform.Position);
        foreach (var collider in piece.AllBelow<Collider>())
            if (!collider.IsTrigger)
                (low, high) = (Vector3.Min(low, collider.Bounds.Lowest), Vector3.Max(high, collider.Bounds.Highest));
        return new((low + high) / 2, high - low);
    }

    /// <summary>
    /// Decides whether the ground holds a floor, also if it was joined to another piece. Returns the unchanged state for other buildings,
    /// if that is decided already, and while the land is not loaded.
    /// </summary>
    /// <param name="isOnBareGround">
    /// Whether the player puts up the floor now and looks at bare ground, which other floors may have raised. In old worlds, such ground
    /// held no floors, and must not rise to them now.
    /// </param>
    public BuildingState Survey(in BuildingState state, bool isOnBareGround)
    {
        if (state.surveyed || !home.Engine.Templates.TryFind(state.buildingName, out var template)
            || template.Model.Get<AnchoredBuilding>() is not { PartType: PartType.Floor } piece)
            return state;
        // A house does not lose its hold if a cellar was dug below it.
        return ground.StandsOnGround(PlacedAt(piece.Plan, state), aboveCellars: state.grounded, isOnBareGround) is { } stands
            ? state with { grounded = stands, surveyed = true }
            : state;
    }

    /// <summary>Creates the object of a building; null if the building has no template.</summary>
    public SceneObject? Make(BuildingInstance building)
    {
        var state = building.state;
        if (!home.Engine.Templates.TryFind(state.buildingName, out var template))
            return null;
        var made = template.Instantiate(home, state.position, state.rotation, made =>
        {
            if (made.Get<AnchoredBuilding>() is { } piece)
                (piece.BuildingName, piece.Guid, piece.BuildingInstance, piece.IsGrounded) =
                    (state.buildingName, state.guid, building, IsHeld(piece, state, building.IsJoined));
        });
        building.gameObject = made;
        if (made.Get<AnchoredBuilding>() is { } piece)
            Settle(piece);
        made.Get<InitableBuilding>()?.Init();
        return made;
    }

    /// <summary>Applies a new place or level of a building to its object.</summary>
    public void Update(BuildingInstance building)
    {
        var (made, state) = (building.gameObject!, building.state);
        var piece = made.Get<AnchoredBuilding>();
        if (piece is not null)
        {
            piece.BuildingInstance = building;
            SetGrounded(piece, IsHeld(piece, state, building.IsJoined));
        }
        if (made.Transform.Position != state.position || Maths.Angle(made.Transform.Rotation, state.rotation) > 0)
        {
            if (piece is not null)
                Withdraw(piece);
            made.Transform.SetPose(state.position, state.rotation);
            if (piece is not null)
                Settle(piece);
        }
        made.Get<InitableBuilding>()?.Init();
    }

    public void Remove(SceneObject made)
    {
        if (!made.IsAlive())
            return;
        if (made.Get<AnchoredBuilding>() is { } piece)
            Withdraw(piece);
        collapse.Add(made);
        made.Destroy();
    }

    /// <summary>Ends the support that a piece gives to others, and restores the ground below it.</summary>
    public void Withdraw(AnchoredBuilding piece)
    {
        solver.UnregisterBuilding(piece);
        ground.Remove(piece);
    }

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        ground.Update();
        fences.Fall();
        collapse.Fall();
    }

    /// <summary>Surveys the floors of old worlds on newly loaded land, and looks for floating fences.</summary>
    private void Survey(LandRect land)
    {
        var surveyed = new List<BuildingInstance>();
        // Floors on the border of an earlier tile may stand on this land, too.
        var around = land.Grow(FloorReach);
        // From the lowest to the highest: upper storeys don't stand on ground that a lower one takes.
        foreach (var building in buildingManager.GetBuildingStates()
            .Where(building => around.Contains(building.state.position.X, building.state.position.Z))
            .OrderBy(building => building.state.position.Y))
        {
            if (building.gameObject?.Get<AnchoredBuilding>() is not { PartType: PartType.Floor } piece)
                continue;
            var state = Survey(building.state, isOnBareGround: false);
            SetGrounded(piece, IsHeld(piece, state, building.IsJoined));
            if (state != building.state)
                surveyed.Add(new(state, building.linkedBuildingGuid) { owner = building.owner });
            // Without the land below it, a fence would seem to float.
            if (land.Contains(state.position.X, state.position.Z))
                fences.CheckLater(piece);
        }
        if (surveyed.Count > 0)
            Surveyed?.Invoke(surveyed);
    }

    /// <summary>
    /// Whether the ground holds a piece. Tampered games write records of grounded floors high in the air, to which the ground would rise.
    /// </summary>
    private bool IsHeld(AnchoredBuilding piece, in BuildingState state, bool isJoined) => state.grounded
        && (!piece.IsFloor() || ground.StandsOnGround(
            PlacedAt(piece.Plan, state), aboveCellars: true, isOnBareGround: state.surveyed && !isJoined) != false);

    private static Placed PlacedAt(PiecePlan plan, in BuildingState state) =>
        new(plan, state.position, Snapping.Heading(Vector3.Transform(Vector3.UnitZ, state.rotation)));

    /// <summary>Lets a piece give support to others, and fits the ground to it.</summary>
    private void Settle(AnchoredBuilding piece)
    {
        solver.RegisterBuilding(piece, doNotSolve: false);
        if (piece.IsFloor())
            ground.Add(piece);
    }

    private void SetGrounded(AnchoredBuilding piece, bool isGrounded)
    {
        if (piece.IsGrounded == isGrounded)
            return;
        piece.IsGrounded = isGrounded;
        solver.SolveBuilding(piece);
        ground.Remove(piece);
        if (piece.IsFloor())
            ground.Add(piece);
    }
}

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

    public void PostInject()
    {
        ground = context.InjectDependenciesTo(new MatchTerrainToColliders());
        ground.LandCame += FindGround;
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

    /// <summary>Whether a new building will stand on the ground, also if it was joined to another piece.</summary>
    public bool WillStandOnGround(in BuildingState state) =>
        home.Engine.Templates.TryFind(state.buildingName, out var template) && template.Model.Get<AnchoredBuilding>() is { } piece
        && ground.StandsOnGround(
            new(piece.Plan, state.position, Snapping.Heading(Vector3.Transform(Vector3.UnitZ, state.rotation)))) == true;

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
                    (state.buildingName, state.guid, building, state.grounded);
        });
        building.gameObject = made;
        if (made.Get<AnchoredBuilding>() is { } piece)
        {
            piece.IsGrounded = HasGround(piece) ?? state.grounded;
            solver.RegisterBuilding(piece, doNotSolve: false);
            if (piece.IsFloor())
                ground.Add(piece);
        }
        made.Get<InitableBuilding>()?.Init();
        return made;
    }

    /// <summary>Applies a new place or level of a building to its object.</summary>
    public void Update(BuildingInstance building)
    {
        var made = building.gameObject!;
        var piece = made.Get<AnchoredBuilding>();
        if (piece is not null)
            piece.BuildingInstance = building;
        if (made.Transform.Position != building.state.position || made.Transform.Rotation != building.state.rotation)
        {
            if (piece is not null)
                Withdraw(piece);
            (made.Transform.Position, made.Transform.Rotation) = (building.state.position, building.state.rotation);
            if (piece is not null)
                solver.RegisterBuilding(piece, doNotSolve: false);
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
        ground.BringTerrainToUndersideOfCollider();
        fences.Fall();
        collapse.Fall();
    }

    /// <summary>Adapts newly loaded land to the buildings on it. The buildings of a saved world exist before their land.</summary>
    private void FindGround(LandRect land)
    {
        // Tiles come in any order: floors on the border of an earlier one may stand on this land, too.
        var around = land.Grow(FloorReach);
        // From the lowest to the highest: upper storeys don't stand on ground that a lower one takes.
        foreach (var building in buildingManager.GetBuildingStates()
            .Where(building => around.Contains(building.state.position.X, building.state.position.Z))
            .OrderBy(building => building.state.position.Y))
        {
            if (building.gameObject?.Get<AnchoredBuilding>() is not { PartType: PartType.Floor } piece
                || HasGround(piece) is not { } isGrounded)
                continue;
            if (isGrounded != piece.IsGrounded)
            {
                piece.IsGrounded = isGrounded;
                solver.SolveBuilding(piece);
            }
            if (piece.Plan.IsRealFloor)
                ground.Remove(piece);
            ground.Add(piece);
            fences.CheckLater(piece);
        }
    }

    /// <summary>
    /// Whether the ground holds a piece; null while its land is not loaded. A house doesn't lose its hold if a cellar is dug below it, and
    /// an upper floor gets none if the hill returns to the room below it.
    /// </summary>
    private bool? HasGround(AnchoredBuilding piece)
    {
        var wasGrounded = piece.BuildingInstance?.state.grounded == true;
        var stands = ground.StandsOnGround(piece.Placed, aboveCellars: piece.Plan.IsRealFloor && wasGrounded);
        return stands == true && piece.Plan.IsRealFloor && !wasGrounded && StandsOnWalls(piece) ? false : stands;
    }

    private static bool StandsOnWalls(AnchoredBuilding floor) =>
        floor.Neighbours.Exists(piece => piece.IsWall() && piece.Transform.Position.Y < floor.Transform.Position.Y - 1);
}

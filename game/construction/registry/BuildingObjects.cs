using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The objects that show the buildings of the registry, on the ground that bends to them.</summary>
/// <param name="home">What they hang below.</param>
internal sealed class BuildingObjects(SceneObject home) : IPostInject
{
    /// <summary>Metres from the middle of the world; nothing is built beyond.</summary>
    private const float Farthest = 100_000;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly Wreckage wreckage = new(home);
    private MatchTerrainToColliders ground = null!;
    private HangingFences fences = null!;

    public void PostInject()
    {
        ground = context.InjectDependenciesTo(new MatchTerrainToColliders());
        ground.LandCame += FindGround;
        fences = context.InjectDependenciesTo(new HangingFences());
    }

    /// <summary>Records may come from anybody.</summary>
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

    /// <summary>None when nobody has drawn such a building.</summary>
    public SceneObject? Make(BuildingInstance building)
    {
        var state = building.state;
        if (!home.Engine.Templates.TryFind(state.buildingName, out var template))
            return null;
        var made = template.Instantiate(home, state.position, state.rotation, made =>
        {
            if (made.Get<AnchoredBuilding>() is { } piece)
                (piece.BuildingName, piece.Guid, piece.BuildingInstance, piece.IsGrounded) = (state.buildingName, state.guid, building, state.grounded);
        });
        building.gameObject = made;
        if (made.Get<AnchoredBuilding>() is { } piece)
        {
            piece.IsGrounded = ground.StandsOnGround(piece.Placed) ?? state.grounded;
            solver.RegisterBuilding(piece, doNotSolve: false);
            if (piece is { IsGrounded: true, PartType: PartType.Floor })
                ground.Add(piece);
        }
        made.Get<InitableBuilding>()?.Init();
        return made;
    }

    /// <summary>It has another place or level now.</summary>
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
        wreckage.Add(made);
        made.Destroy();
    }

    /// <summary>Others no longer stand on it, nor the ground under it.</summary>
    public void Withdraw(AnchoredBuilding piece)
    {
        solver.UnregisterBuilding(piece);
        ground.Remove(piece);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        ground.BringTerrainToUndersideOfCollider();
        fences.Fall();
        wreckage.Fall();
    }

    /// <summary>Buildings of a saved world are there before any land.</summary>
    private void FindGround(LandRect land)
    {
        // Those of upper storeys have no ground where a lower one has it.
        foreach (var building in buildingManager.GetBuildingStates().OrderBy(building => building.state.position.Y))
        {
            var place = building.state.position;
            if (place.X < land.X || place.X >= land.EndX || place.Z < land.Z || place.Z >= land.EndZ
                || building.gameObject?.Get<AnchoredBuilding>() is not { PartType: PartType.Floor } piece)
                continue;
            var isGrounded = ground.StandsOnGround(piece.Placed) ?? piece.IsGrounded;
            if (isGrounded != piece.IsGrounded)
            {
                piece.IsGrounded = isGrounded;
                solver.SolveBuilding(piece);
            }
            if (isGrounded)
                ground.Add(piece);
            fences.Doubt(piece);
        }
    }
}

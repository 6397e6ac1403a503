using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Moves the local avatar to spawn points, beds and other places, and holds it in the air until the terrain there is loaded. Lifts it onto
/// stairs that are put up where it stands.
/// </summary>
internal sealed class PlayerPlacement(PlayerState state, IReadOnlyList<SceneObject> spawnPositions, int groundLayerMask) : IPostInject
{
    private const float SkyHeight = 5000;

    /// <summary>Height above a point from which its floor is searched for, in metres.</summary>
    private const float Headroom = 1.5f;

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private bool isWaiting = true;

    public NetworkPlayer? Player { get; set; }

    public void PostInject()
    {
        terrainManager.AddListener<TileEvent>(OnTile, EventContextType.Scene);
        buildingManager.AddListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
        // The terrain is generated around the player's position.
        terrainManager.GetGeneratorRoot().Focus = () => Player.IsAlive() ? Player.Transform.Position : state.Position;
    }

    public void Dispose()
    {
        terrainManager.RemoveListener<TileEvent>(OnTile, EventContextType.Scene);
        buildingManager.RemoveListener<OnBuildEvent>(OnBuilding, EventContextType.Scene);
    }

    public Vector3 SpawnPoint()
    {
        var index = engine.Rooms.OfflineMode ? 0 : engine.Rooms.LocalPlayer.ActorNumber % spawnPositions.Count;
        return OnTerrain(spawnPositions[index].Transform.Position);
    }

    /// <summary>
    /// The last used bed that exists in this world, or else a spawn point. The player may also have used beds in friends' worlds.
    /// </summary>
    public Vector3 RespawnPoint()
    {
        foreach (var (guid, position) in state.UsedBedsHistory.Reverse())
            if (buildingManager.GetBuildingById(guid) is not null)
                return position;
        return SpawnPoint();
    }

    /// <summary>
    /// Returns the floor below a point. If the point is deep in the ground, returns the floor on that ground, else the point itself. Each
    /// search starts close above, so that nobody ends up on the roof over his bed.
    /// </summary>
    public Vector3 OnTerrain(Vector3 point) =>
        FindFloor(point, out var floor) || (terrainManager.TryGetPointOnTerrain(point, out var ground) && FindFloor(ground, out floor))
            ? floor
            : point;

    public void PlaceOnTerrain()
    {
        if (Player.IsAlive())
            Player.Transform.Position = OnTerrain(Player.Transform.Position);
    }

    /// <summary>Moves the avatar. If the terrain there isn't loaded yet, the avatar hangs in the air until then.</summary>
    public void Teleport(Vector3 position, bool isTerrainLoaded)
    {
        Player!.GetRigidbody().Velocity = Vector3.Zero;
        Player.GetRigidbody().IsKinematic = !isTerrainLoaded;
        isWaiting = !isTerrainLoaded;
        Player.Transform.Position = isTerrainLoaded ? OnTerrain(position) : position;
    }

    /// <summary>Puts the avatar back on the ground if it is deeper below it than the threshold, in metres.</summary>
    public void CheckFall(float threshold)
    {
        var position = Player!.Transform.Position;
        if (terrainManager.TryGetPointOnTerrain(position, out var ground) && ground.Y - position.Y > threshold)
            Teleport(position, isTerrainLoaded: true);
    }

    /// <summary>Physics would press the avatar into the floor or a wall below the new stairs, where the player can't move.</summary>
    private void OnBuilding(OnBuildEventParameters told)
    {
        if (told.Action != BuildAction.Created || !Player.IsAlive()
            || buildingManager.GetAnchoredBuildingByGuid(told.Guid) is not { PartType: PartType.Stair } stairs)
            return;
        var (body, place) = (Player.SceneObject.Get<CapsuleCollider>()!, Player.Transform.Position);
        foreach (var solid in stairs.SceneObject.AllBelow<Collider>())
            if (!solid.IsTrigger && engine.Physics.Penetration(body, place, Player.Transform.Rotation,
                    solid, solid.Transform.Position, solid.Transform.Rotation, out _, out _)
                && engine.Physics.Raycast(solid, place with { Y = solid.Bounds.Highest.Y + Headroom }, -Vector3.UnitY, out var top))
                Player.Transform.Position = top.Point;
    }

    private bool FindFloor(Vector3 below, out Vector3 floor)
    {
        var isFound = engine.Physics.Raycast(below + new Vector3(0, Headroom, 0), -Vector3.UnitY, out var hit, SkyHeight, groundLayerMask);
        floor = hit.Point;
        return isFound;
    }

    private void OnTile(TileEventData tile)
    {
        if (!isWaiting || !Player.IsAlive() || Player.IsSleeping || tile.State != TileSate.Added)
            return;
        var position = Player.Transform.Position;
        if (tile.IsMain && tile.WorldRect.Contains(position.X, position.Z))
            Teleport(position, isTerrainLoaded: true);
    }
}

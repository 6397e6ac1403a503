using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Puts the local avatar where it belongs, and keeps it in the air until there is ground under it.</summary>
internal sealed class PlayerPlacement(PlayerState state, IReadOnlyList<SceneObject> spawnPositions, int groundLayerMask) : IPostInject
{
    private const float SkyHeight = 5000;

    /// <summary>Metres over a point from which its floor is looked for.</summary>
    private const float Headroom = 1.5f;

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private bool isWaiting = true;

    public NetworkPlayer? Player { get; set; }

    public void PostInject()
    {
        terrainManager.AddListener<TileEvent>(OnTile, EventContextType.Scene);
        // The land grows around the player, wherever he goes.
        terrainManager.GetGeneratorRoot().Focus = () => Player.IsAlive() ? Player.Transform.Position : state.Position;
    }

    public void Dispose() => terrainManager.RemoveListener<TileEvent>(OnTile, EventContextType.Scene);

    public Vector3 SpawnPoint()
    {
        var index = engine.Rooms.OfflineMode ? 0 : engine.Rooms.LocalPlayer.ActorNumber % spawnPositions.Count;
        return OnTerrain(spawnPositions[index].Transform.Position);
    }

    /// <summary>The last bed that stands in this world: at home are others than at a friend's.</summary>
    public Vector3 RespawnPoint()
    {
        foreach (var (guid, position) in state.UsedBedsHistory.Reverse())
            if (buildingManager.GetBuildingById(guid) is not null)
                return position;
        return SpawnPoint();
    }

    /// <summary>The floor below the point, so that nobody wakes on the roof over his bed; else the ground above it; else the point itself.</summary>
    public Vector3 OnTerrain(Vector3 point) =>
        engine.Physics.Raycast(point + new Vector3(0, Headroom, 0), -Vector3.UnitY, out var hit, SkyHeight, groundLayerMask)
        || engine.Physics.Raycast(point with { Y = SkyHeight }, -Vector3.UnitY, out hit, 2 * SkyHeight, groundLayerMask) ? hit.Point : point;

    public void PlaceOnTerrain()
    {
        if (Player.IsAlive())
            Player.Transform.Position = OnTerrain(Player.Transform.Position);
    }

    /// <summary>Where there is no ground yet, the avatar hangs until it comes.</summary>
    public void Teleport(Vector3 position, bool isTerrainLoaded)
    {
        Player!.GetRigidbody().Velocity = Vector3.Zero;
        Player.GetRigidbody().IsKinematic = !isTerrainLoaded;
        isWaiting = !isTerrainLoaded;
        Player.Transform.Position = isTerrainLoaded ? OnTerrain(position) : position;
    }

    /// <summary>Back up, if it has fallen through the ground by more than that.</summary>
    public void CheckFall(float threshold)
    {
        var position = Player!.Transform.Position;
        if (terrainManager.TryGetPointOnTerrain(position, out var ground) && ground.Y - position.Y > threshold)
            Teleport(position, isTerrainLoaded: true);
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

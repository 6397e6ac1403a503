using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Terrain;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IDatabaseManager), typeof(IWorldIdManager), typeof(IRoomPropertiesManager))]
public sealed class TerrainManager : Component, ITerrainManager, IPostResolved
{
    private const int MaxMatrixWorlds = 32;
    private const int TerrainMainTailsCount = 9;

    /// <summary>
    /// Seconds until a loading screen is closed if nobody else closes it and no tile changes. A new one must stay open, as it may hide the
    /// way back to the menu.
    /// </summary>
    private const float LoadingTimeOut = 20;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly IWorldIdManager worldIdManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    private readonly List<MatrixWorldByte> matrixWorlds = new(MaxMatrixWorlds);
    private readonly Dictionary<int, IBiomeInfo> biomeLayers = [];
    private EventController<TileEvent, TileEventData>? tileEventController;
    private SlowUpdateProc? slowUpdateProc;
    private int mainTileCount;
    private double lastTileChangeTime = -1;
    private double lastTimeWithoutLoading;

    /// <summary>Generates the land. Its object must be inactive at the start.</summary>
    public LandGenerator Generator { get; set; } = null!;

    public void PostResolved()
    {
        tileEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        loadingUIController.OpenLoading();
        foreach (var biome in databaseManager.GetAllInfoByType<BiomeInfo>())
            foreach (var layer in biome.Layers)
                biomeLayers.Add(layer, biome);
        var seed = GetMapSeed();
        foreach (var stage in Generator.Graph.Stages)
            if (stage.IsSeeded)
                stage.Seed = seed;
        Generator.Generated += KeepBiomes;
        Generator.TileReady += tile => TileStateChanged(tile, TileSate.Added);
        Generator.TileDropped += tile => TileStateChanged(tile, TileSate.Removed);
        slowUpdateProc = new(CloseForgottenLoading, 5);
        Generator.SceneObject.SetActive(true);
    }

    public void AddListener<TA>(Action<TileEventData> action, EventContextType eventContextType) where TA : TileEvent =>
        tileEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TileEventData> action, EventContextType eventContextType) where TR : TileEvent =>
        tileEventController?.RemoveListener<TR>(action, eventContextType);

    public LandGenerator GetGeneratorRoot() => Generator;

    public bool IsMainTile(Vector3 point) => GetTile(point) is { IsReady: true };

    public Vector2 GetTileSize() => new(Generator.Graph.TileSize);

    public LandTerrain? GetTerrainOnPoint(Vector3 point) => GetTile(point)?.Terrain;

    public int BiomNum(Vector3 point)
    {
        foreach (var matrix in matrixWorlds)
            if (matrix.TryFind(point, out var layer))
                return layer;
        return -1;
    }

    public IBiomeInfo? GetBiom(Vector3 point) => biomeLayers.GetValueOrDefault(BiomNum(point));

    public LandTile? GetTile(Vector3 point) => Generator.FindTile(point);

    public LandTile? GetTile(TileCoord coord) => Generator.FindTile(coord);

    public TileCoord GetTileCoord(Vector3 point) => GetTile(point)?.Coord ?? default;

    public void SetExposedVariable(string name, object value) => Generator.Graph.Set(name, value);

    public bool TryGetPointOnTerrain(Vector3 point, out Vector3 ground)
    {
        var terrain = GetTerrainOnPoint(point);
        ground = terrain is null ? Vector3.Zero : point with { Y = terrain.HeightAt(point.X, point.Z) };
        return terrain is not null;
    }

    public bool IsFullLoaded() => mainTileCount == (Generator.MainRange == 0 ? 1 : TerrainMainTailsCount);

    protected override void OnPhysicsStep()
    {
        slowUpdateProc?.ProceedOnFixedUpdate();
        // The tutorial starts as soon as the first tile is there. Load those around it afterwards, or the world would end at the edge of
        // that tile.
        if (slowUpdateProc is null || Generator.MainRange > 0 || (tutorialManager.IsTutorialActive() && loadingUIController.IsOpen()))
            return;
        Generator.MainRange = 1;
        Generator.ForceUpdate();
    }

    /// <summary>
    /// The number from which the land is generated. It is made from the world's id, so that all players of a room get the same land.
    /// </summary>
    private int GetMapSeed()
    {
        if (Engine.Rooms.OfflineMode || Engine.Rooms.IsMaster)
        {
            if (Guid.TryParse(worldIdManager.GetWorldId(), out var own) && own != Guid.Empty)
                return StableHash.Of(own);
        }
        else if (Guid.TryParse(roomPropertiesManager.GetProperty<string>(GameStartManager.WorldIdPreferenceKey), out var shared))
            return StableHash.Of(shared);
        throw new InvalidOperationException("No world id.");
    }

    private void TileStateChanged(LandTile tile, TileSate state)
    {
        mainTileCount += state == TileSate.Added ? 1 : -1;
        lastTileChangeTime = Engine.Clock.UnscaledTime;
        tileEventController!.RaiseEvent<TileEvent>(new(mainTileCount == TerrainMainTailsCount, true, state, tile.Rect, tile, tile.Coord));
    }

    private void KeepBiomes(TileWork tile)
    {
        matrixWorlds.RemoveAll(matrix => matrix.IsOf(tile.Rect));
        // First remove the data of tiles that are no longer loaded, as nobody stands there.
        if (matrixWorlds.Count >= MaxMatrixWorlds)
            matrixWorlds.RemoveAll(matrix => !Generator.Tiles.Any(held => matrix.IsOf(held.Rect)));
        if (matrixWorlds.Count >= MaxMatrixWorlds)
            matrixWorlds.RemoveAt(0);
        matrixWorlds.Add(new(tile));
    }

    private void CloseForgottenLoading()
    {
        var now = Engine.Clock.UnscaledTime;
        if (!loadingUIController.IsOpen())
            lastTimeWithoutLoading = now;
        if (lastTileChangeTime <= 0 || now - Math.Max(lastTileChangeTime, lastTimeWithoutLoading) <= LoadingTimeOut)
            return;
        loadingUIController.CloseLoading();
        lastTileChangeTime = -1;
    }
}
